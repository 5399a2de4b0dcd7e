/*
 * Carries one request from its path to a JSON reply. An Exchange looks among the openers first,
 * which need no player, then among the handlers, checks the keys, and lets the feature answer. Its
 * Reply only names parts and files; finish has them written out, then saves the changes. Each
 * refusal takes unsaved changes back, so a request takes effect as a whole or not at all. Digests
 * of the last bodies let a repeated request be recognised without being carried out twice.
 */
#include "server/Dispatch.h"

#include <algorithm>

#include "engine/data/Digest.h"
#include "server/Envelope.h"
#include "server/Features.h"
#include "server/Missions.h"
#include "server/Purchases.h"

namespace server {

namespace {

// Each path once, without the files that are not there.
std::vector<std::string> present(std::vector<std::string> paths, Assets& assets)
{
    // Sorting comes first because unique only drops equal neighbours.
    std::ranges::sort(paths);
    paths.erase(std::ranges::unique(paths).begin(), paths.end());
    std::erase_if(paths, [&](const std::string& path) { return assets.md5(path).empty(); });
    return paths;
}

// The list is numbered from "1", each key taken from the size before its entry is added. Absent
// files are left out before numbering, so there are no gaps.
void writeFiles(Dictionary& text, const Reply& reply, Assets& assets)
{
    Dictionary list;
    for (const std::string& path : present(reply.list, assets))
        list.set(toText(int64_t(list.size() + 1)), path);
    text.set("dl_num", list.size());
    text.set("dl_list", list);
    // Without files in the reply, both dl_file keys are missing; if files were named but none is
    // there, they are written with a count of 0.
    if (reply.files.empty()) return;
    Array files;
    for (const std::string& path : present(reply.files, assets))
        files.add(Dictionary{{"filename", path}, {"md5", assets.md5(path)}});
    text.set("dl_file_num", files.size());
    text.set("dl_file", files);
}

// Without a group, the records lie directly under their ids. With one, they lie a level deeper:
// records 7 and 8 of group 2 become {2: {7: ..., 8: ...}}. Either way each entry also carries its
// id, under the key that the table names.
Dictionary makeTable(const Feature::Table& table, const World& world)
{
    Dictionary all;
    for (const auto& [id, value] : world.table(table.table)) {
        const Dictionary* record = value.dictionary();
        if (!record) continue;
        Dictionary entry = *record;
        entry.set(table.id, id);
        if (!table.group) {
            all.set(id, std::move(entry));
            continue;
        }
        const std::string& group = record->text(table.group);
        // Works on a copy of the group so far, which must be put back below or the new entry is
        // lost.
        Dictionary together = all.dictionary(group);
        together.set(id, std::move(entry));
        all.set(group, std::move(together));
    }
    return all;
}

// A part that does not exist for the player is left out; one that no feature makes is a fault.
void writeParts(Dictionary& text, const Reply& reply, const Player& player, std::string& fault)
{
    // Being made is noted apart from being written, so a part that turns out not to exist raises
    // no fault. A fault found here is only reported; the reply still goes out.
    for (const std::string& name : reply.parts) {
        bool isMade = false;
        for (const Feature* feature : features()) {
            for (const Feature::Part& part : feature->parts) {
                if (part.name != name) continue;
                isMade = true;
                // Only dictionaries can be absent; other values are written whatever they are.
                if (Value value = part.make(player); !value.dictionary() || value.dictionary()->exists())
                    text.set(name, std::move(value));
            }
            for (const Feature::Table& table : feature->tables) {
                if (table.part != name) continue;
                isMade = true;
                text.set(name, makeTable(table, player.realm.world));
            }
        }
        if (!isMade) fault = "nobody makes its part " + name;
    }
    text.set("login_check", awaitsLoginBonus(player) ? 1 : 0);
}

// Both pointers lead into the features' own lists and are null when nobody serves the path.
template <class Handler>
struct Found {
    const Handler* handler = nullptr;
    const Feature* feature = nullptr;
};
// The list to search is a parameter, so openers and handlers share one lookup. The first match
// wins.
template <class Handler>
Found<Handler> find(std::vector<Handler> Feature::*handlers, const std::string& path)
{
    for (const Feature* feature : features())
        for (const Handler& handler : feature->*handlers)
            if (handler.path == path) return {&handler, feature};
    return {};
}

// A request has its feature's keys, and before them those of every request.
std::string findFault(const Feature& feature, Keys keys, Key ownId, const Dictionary& request)
{
    // The keys come by value, so that adding the common ones leaves the feature's own list as it
    // was.
    keys.push_back(std::move(ownId));
    if (feature.hasFlags)
        for (Key flag : {flag("not_ver_chk"), flag("not_mainte_chk"), maybe(flag("rcvr_flg"))})
            keys.push_back(std::move(flag));
    return findFault(keys, request);
}

// What a request leads to.
class Exchange {
public:
    // Keeps references only and serves a single request, so everything passed in has to outlive
    // it.
    Exchange(Realm& realm, const HttpAsk& ask, const Dictionary& request, std::string& fault)
        : m_realm(realm), m_ask(ask), m_request(request), m_fault(fault)
    {
    }

    // Openers come first and may lack an own_id, as the player need not exist yet; handlers
    // require it. The keys are checked before either runs, so that answers can rely on them.
    std::string reply()
    {
        if (!m_request.exists()) return refuse(&_Define::DEF_RETURN_CODE_BAD_ACCESS, "not sealed");
        if (const auto [opener, feature] = find(&Feature::openers, m_ask.path); opener) {
            m_fault = findFault(*feature, opener->keys, maybe(number("own_id")), m_request);
            return m_fault.empty() ? open(*opener) : refuse();
        }
        const auto [handler, feature] = find(&Feature::handlers, m_ask.path);
        if (!handler) return refuse(&_Define::DEF_RETURN_CODE_METHOD_ERROR, "nobody serves it");
        m_fault = findFault(*feature, handler->keys, number("own_id"), m_request);
        return m_fault.empty() ? play(*handler) : refuse();
    }

private:
    // One opening is remembered for the whole realm, not per player, as there may be none yet. The
    // same body again gets the kept reply, and the opener does not run a second time.
    std::string open(const Feature::Opener& opener)
    {
        LastAction& last = m_realm.last_opening;
        const std::string mark = Digest::md5(m_ask.body);
        if (last.request != mark) last = {mark, finish(opener.answer(m_realm, m_request))};
        return last.reply;
    }

    // The order matters: the player must be known, then the phone must be theirs, and only then is
    // a repeated request answered from memory.
    std::string play(const Feature::Handler& handler)
    {
        m_player = m_realm.players.find(uint32_t(m_request.number("own_id")));
        if (!m_player) return refuse(&_Define::DEF_RETURN_CODE_OWN_ID_ERROR);
        // The first phone to speak for a player is theirs, until it names another. One that was ended before
        // it heard that its new name is known names it again.
        if (m_player->user_agent.empty()) m_player->user_agent = m_ask.userAgent;
        if (m_player->user_agent != m_ask.userAgent &&
            m_player->user_agent != m_request.text("new_user_agent"))
            return refuse(&_Define::DEF_RETURN_CODE_USER_AGENT_ERROR);
        // Chance in the envelope makes each request another one, unless the phone has heard no answer.
        const std::string mark = Digest::md5(m_ask.body);
        // A handler may name a code for repeats; otherwise the phone gets the very reply it
        // missed.
        if (m_player->last_action.request == mark)
            return handler.again ? refuse(handler.again) : m_player->last_action.reply;
        // Points and purchases are brought up to date before the handler runs, so that it decides
        // on current amounts.
        if (m_request.number("rcvr_flg")) m_player->recoverAct();
        creditPurchases(*m_player);
        const Reply reply = handler.answer(*m_player, m_request);
        // Compares which field of the definitions is meant, not its number. Refused requests count
        // neither as deeds nor for missions.
        if (reply.code == &_Define::DEF_RETURN_CODE_SUCCESS) {
            countDeed(*m_player, m_ask.path);
            noteMissions(*m_player);
        }
        return finish(reply, mark);
    }

    // Later writes win: values set by the handler replace parts of the same name, and the download
    // keys come last. A reply without a code is refused with its plain number.
    std::string finish(const Reply& reply, const std::string& mark = "")
    {
        if (!reply.code) return refuse(reply.number);
        if (reply.code != &_Define::DEF_RETURN_CODE_SUCCESS) return refuse(reply.code, reply.fault);
        Dictionary values{{"code", m_realm.define().DEF_RETURN_CODE_SUCCESS}};
        if (m_player) writeParts(values, reply, *m_player, m_fault);
        // Whoever says which files a phone has hears which there are.
        if (m_request.has("file_version")) values.set("file_version", m_realm.world.version());
        for (const auto& [key, value] : reply.values) values.set(key, value);
        writeFiles(values, reply, m_realm.assets);
        const std::string text = toJson(values);
        // Kept with what the request has done, or not at all.
        if (m_player && m_realm.players.isChanged(*m_player)) {
            // Only a request that changed the player is remembered. One that merely reads may run
            // again without harm to what is stored.
            m_player->last_action = {mark, text};
            ++m_realm.changes[m_ask.path];
        }
        // The text is handed out only after saving has worked; otherwise the changes are undone
        // and the phone gets an error.
        return m_realm.players.keep() ? text : refuse(&_Define::DEF_RETURN_CODE_DB_CONNECT_ERROR);
    }

    // Without a fault of its own it keeps the one already noted, such as that of findFault.
    std::string refuse(ReplyCode code = &_Define::DEF_RETURN_CODE_PARAM_ERROR, const char* fault = nullptr)
    {
        if (fault) m_fault = fault;
        return refuse(m_realm.define().*code);
    }
    // Takes back first, so that nothing a handler began is saved with a later request.
    std::string refuse(int16_t number)
    {
        m_realm.players.takeBack();
        return toJson({{"code", number}});
    }

    Realm& m_realm;
    const HttpAsk& m_ask;
    const Dictionary& m_request;
    std::string& m_fault;
    // Stays null for openers, by which finish knows to write no parts and remember no action.
    Player* m_player = nullptr;
};

}  // namespace

bool serves(const std::string& path)
{
    return find(&Feature::openers, path).handler || find(&Feature::handlers, path).handler;
}

std::string dispatch(Realm& realm, const HttpAsk& ask, const Dictionary& request, std::string& fault)
{
    return Exchange(realm, ask, request, fault).reply();
}

}  // namespace server

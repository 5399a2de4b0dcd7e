#include "server/Dispatch.h"

#include <algorithm>

namespace server {

namespace {

// Each path once, without the files that are not there.
std::vector<std::string> present(std::vector<std::string> paths, Assets& assets)
{
    std::ranges::sort(paths);
    paths.erase(std::ranges::unique(paths).begin(), paths.end());
    std::erase_if(paths, [&](const std::string& path) { return assets.md5(path).empty(); });
    return paths;
}

void writeFiles(Dictionary& text, const Reply& reply, Assets& assets)
{
    Dictionary list;
    for (const std::string& path : present(reply.list, assets))
        list.set(toText(int64_t(list.size() + 1)), path);
    text.set("dl_num", list.size());
    text.set("dl_list", list);
    if (reply.files.empty()) return;
    Array files;
    for (const std::string& path : present(reply.files, assets))
        files.add(Dictionary{{"filename", path}, {"md5", assets.md5(path)}});
    text.set("dl_file_num", files.size());
    text.set("dl_file", files);
}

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
        Dictionary together = all.dictionary(group);
        together.set(id, std::move(entry));
        all.set(group, std::move(together));
    }
    return all;
}

void writeParts(Dictionary& text, const Reply& reply, const Player& player)
{
    for (const std::string& name : reply.parts)
        for (const Feature* feature : features) {
            for (const Feature::Part& part : feature->parts)
                if (part.name == name) text.set(name, part.make(player));
            for (const Feature::Table& table : feature->tables)
                if (table.part == name) text.set(name, makeTable(table, player.realm.world));
        }
    text.set("login_check", awaitsLoginBonus(player) ? 1 : 0);
}

template <class Handler>
const Handler* find(std::vector<Handler> Feature::*handlers, const std::string& path)
{
    for (const Feature* feature : features)
        for (const Handler& handler : feature->*handlers)
            if (handler.path == path) return &handler;
    return nullptr;
}

Reply answer(Realm& realm, const HttpAsk& ask, const Dictionary& request, Player*& player)
{
    if (!request.exists()) return refusal(&_Define::DEF_RETURN_CODE_BAD_ACCESS);
    if (const Feature::Opener* opener = find(&Feature::openers, ask.path))
        return opener->answer(realm, request);
    const Feature::Handler* handler = find(&Feature::handlers, ask.path);
    if (!handler) return refusal(&_Define::DEF_RETURN_CODE_METHOD_ERROR);
    player = realm.players.find(uint32_t(request.number("own_id")));
    if (!player) return refusal(&_Define::DEF_RETURN_CODE_OWN_ID_ERROR);
    // The first phone to speak for a player is theirs, until it names another. One that was ended before it
    // heard that its new name is known names it again.
    if (player->user_agent.empty()) player->user_agent = ask.userAgent;
    if (player->user_agent != ask.userAgent && player->user_agent != request.text("new_user_agent"))
        return refusal(&_Define::DEF_RETURN_CODE_USER_AGENT_ERROR);
    if (request.number("rcvr_flg")) player->recoverAct();
    return handler->answer(*player, request);
}

}  // namespace

Dictionary dispatch(Realm& realm, const HttpAsk& ask, const Dictionary& request)
{
    Player* player = nullptr;
    Reply reply = answer(realm, ask, request, player);
    if (reply.code == &_Define::DEF_RETURN_CODE_SUCCESS && !realm.players.keep())
        reply = refusal(&_Define::DEF_RETURN_CODE_DB_CONNECT_ERROR);
    Dictionary text{{"code", realm.define().*reply.code}};
    if (reply.code == &_Define::DEF_RETURN_CODE_SUCCESS) {
        if (player) writeParts(text, reply, *player);
        for (const auto& [key, value] : reply.values) text.set(key, value);
        writeFiles(text, reply, realm.assets);
    } else {
        realm.players.takeBack();
    }
    return text;
}

}  // namespace server

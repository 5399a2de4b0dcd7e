/*
 * Offers draws of characters, takes their cost and gives what was drawn, and sells chosen
 * characters for fate points. gacha_set_chara first checks the request, then lets payDraw take the
 * cost and say how many to draw, then picks from the DrawPool and adds the characters to the
 * player. FirstDraws remembers which first draws are used up. Both the prices shown and the prices
 * paid come from singlePrice, so they agree.
 */
#include "server/Draws.h"

#include <optional>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "records/shop/GachaLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// Characters are drawn, or had for fate points.
namespace server {

namespace {

constexpr ReplyCode Dishonest = &_Define::DEF_RETURN_CODE_PARAM_ERROR;
// A draw of so many brings its bonus.
constexpr int64_t BonusFrom = 10;

// What a player has drawn for the first time, by the draws' ids: a bit for each DEF_GACHA_NUM_FLG_...
struct FirstDraws {
    static constexpr auto Name = "first_draws";

    // The value is a set of bits, with the number of the flag as the place of its bit: flags 1 and
    // 3 done make 2 + 8 = 10.
    std::map<int32_t, int32_t> done;

    bool has(int64_t gacha_id, int num_flg) const
    {
        // find and not [], as asking must not add an entry, and cannot in a const method.
        const auto draw = done.find(int32_t(gacha_id));
        // The shift binds tighter than &, and that tighter than &&. For 10 and flag 3, 10 >> 3 is
        // 1 and the answer is true; for flag 2 it is 2, whose last bit is 0.
        return draw != done.end() && draw->second >> num_flg & 1;
    }
    // A new entry starts at 0, and |= keeps the bits of the other flags. Adding the same flag
    // twice changes nothing.
    void add(int64_t gacha_id, int num_flg) { done[int32_t(gacha_id)] |= 1 << num_flg; }
};

}  // namespace

}  // namespace server

// A specialization has to stand in a namespace that encloses its template, so server is closed for
// it and opened again below. It also has to come before the first use of the fields of FirstDraws.
template <>
inline constexpr auto fieldsOf<server::FirstDraws> = fields(FIELDS(server::FirstDraws, done));

namespace server {

namespace {

const Dictionary& drawRecord(const World& world, int64_t gacha_id)
{
    return world.record("gacha", gacha_id);
}

// The first single one may cost less.
bool isReduced(const Player& player, int64_t gacha_id, const Dictionary& draw)
{
    // Lasts until gacha_set_chara notes a single draw that was paid without a ticket.
    return draw.has("first_price") &&
           !player.state<FirstDraws>().has(gacha_id, player.realm.define().DEF_GACHA_NUM_FLG_ONE_TIMES);
}
int64_t singlePrice(const Player& player, int64_t gacha_id, const Dictionary& draw)
{
    return draw.number(isReduced(player, gacha_id, draw) ? "first_price" : "price1");
}

Value gachaData(const Player& player)
{
    Dictionary draws;
    for (const auto& [id, value] : player.realm.world.table("gacha")) {
        Dictionary draw = *value.dictionary();
        draw.set("gacha_id", id);
        // The price of this very player is put in place of the usual one, in a copy, so that the
        // world's table keeps both prices.
        draw.set("price1", singlePrice(player, toNumber(id), *value.dictionary()));
        // The mark on it says so, and goes with it.
        if (draw.has("first_price") && !isReduced(player, toNumber(id), draw)) draw.set("campaign_id", 0);
        draws.set(id, std::move(draw));
    }
    return draws;
}

Value firstFlags(const Player& player)
{
    // A flag is true while the first draw is still to be had. Draws without a reduced first price
    // or a confirmed one are listed too, with nothing in them.
    const _Define& d = player.realm.define();
    const auto& first = player.state<FirstDraws>();
    Dictionary draws;
    for (const auto& [id, value] : player.realm.world.table("gacha")) {
        Dictionary flags;
        if (value.dictionary()->has("first_price"))
            flags.set(toText(int64_t{d.DEF_GACHA_NUM_FLG_ONE_TIMES}),
                      !first.has(toNumber(id), d.DEF_GACHA_NUM_FLG_ONE_TIMES));
        if (value.dictionary()->number("confirmed_flg"))
            flags.set(toText(int64_t{d.DEF_GACHA_NUM_FLG_TEN_TIMES}),
                      !first.has(toNumber(id), d.DEF_GACHA_NUM_FLG_TEN_TIMES));
        draws.set(id, std::move(flags));
    }
    return draws;
}

// At the first level, and at the last with all breaks of its limit.
template <class Record = _GachaDetailData>
Record present(const World& world, uint32_t chara_id)
{
    // Describes the character twice, as it is when new and when fully raised, and takes the lowest
    // and highest values from the two. Names and skills are those of the new one. Any Record with
    // these fields will do, which is how fateData shares it.
    const _CharaData first = describeChara(world, {.chara_id = chara_id});
    const _CharaData last =
        describeChara(world, {.chara_id = chara_id,
                              .exp = UINT32_MAX,
                              .lv_limit_num = uint8_t(world.define().DEF_CHARA_LV_LIMIT_NUM)});
    Record data;
    data.chara_id = chara_id;
    data.name = first.name;
    data.motion_id = first.motion_id;
    data.attr_id = first.attr_id;
    data.tribe_id = int8_t(first.tribe_id);
    data.rare_id = int8_t(first.rare_id);
    data.min_hp = first.hp;
    data.max_hp = last.hp;
    data.min_at = first.at;
    data.max_at = last.at;
    data.pas_skill_name = first.pas_skill_name;
    data.pas_skill_detail = first.pas_skill_detail;
    data.act_skill_name = first.act_skill_name;
    data.act_skill_detail = first.act_skill_detail;
    return data;
}

std::vector<int32_t> featuredIn(const Dictionary& draw)
{
    const std::string& charas = draw.text("charas");
    // No characters named means none featured, and the empty text is not handed to the splitting.
    return charas.empty() ? std::vector<int32_t>() : Str::splitNumbers(charas, ",");
}

Value detailData(const Player& player)
{
    Dictionary draws;
    for (const auto& [id, value] : player.realm.world.table("gacha")) {
        std::vector<_GachaDetailData> charas;
        for (const int32_t chara_id : featuredIn(*value.dictionary())) {
            charas.push_back(present(player.realm.world, uint32_t(chara_id)));
            // Read after the character was added, so the numbers start at 1.
            charas.back().sort_id = int8_t(charas.size());
        }
        draws.set(id, writeList(charas));
    }
    return draws;
}

Value fateData(const Player& player)
{
    std::vector<_FateData> offers;
    for (const auto& [id, value] : player.realm.world.table("fates")) {
        const Dictionary& offer = *value.dictionary();
        // The reference is into the vector and holds until the next one is added, which may move
        // the elements. So the offer is completed at once.
        _FateData& data =
            offers.emplace_back(present<_FateData>(player.realm.world, uint32_t(offer.number("chara_id"))));
        data.fate_id = uint32_t(toNumber(id));
        data.fate = int32_t(offer.number("fate"));
        data.end_date = offer.text("end_date");
    }
    return writeList(offers);
}

}  // namespace

// Names the files of all draws and fates, whoever the player is. A character featured in two draws
// has its files listed twice.
std::vector<std::string> drawFiles(const World& world)
{
    const _Define& d = world.define();
    std::vector<std::string> files;
    // Used for the featured characters of draws and for those of fates, so that both bring the
    // same set of files.
    const auto addChara = [&](int64_t chara_id) {
        files.push_back(fill(d.DEF_IMG_GACHA_AD_CHARA_ZIP_PATH, chara_id));
        for (std::string& file : charaFiles(world, uint32_t(chara_id))) files.push_back(std::move(file));
    };
    for (const auto& [id, value] : world.table("gacha")) {
        const Dictionary& draw = *value.dictionary();
        for (const std::string& path :
             {d.DEF_IMG_GACHA_ICON_PATH, d.DEF_IMG_GACHA_NAME_PATH, d.DEF_IMG_GACHA_AD_GACHA_ZIP_PATH})
            files.push_back(fill(path, id));
        files.push_back(fill(d.DEF_IMG_GACHA_BANNER_PATH, draw.text("banner_id")));
        files.push_back(fill(d.DEF_IMG_GACHA_TICKET_ICON_PATH, toNumber(draw.text("ticket_detail"))));
        for (const int32_t chara_id : featuredIn(draw)) addChara(chara_id);
    }
    for (const auto& [id, offer] : world.table("fates")) {
        files.push_back(fill(d.DEF_IMG_FATE_BANNER_PATH, id));
        addChara(offer.dictionary()->number("chara_id"));
    }
    return files;
}

namespace {

Reply gacha_download(Player& player, const Dictionary&)
{
    return success({"user_status", "user_item", "gacha_data", "detail_data", "first_flg_data", "fate_data"})
        .withFiles(drawFiles(player.realm.world));
}

// Takes what a draw costs and tells how many it gives, or nothing for one that cannot be.
std::optional<int64_t> payDraw(Player& player, int64_t gacha_id, const Dictionary& request)
{
    // There are four ways to pay, tried in this order: event or sp points for draws that are not
    // of the real type, the special ticket, a silver or gold ticket, and lomix. Each way checks
    // the request first and spends last, so an empty result means that this draw has taken
    // nothing.
    const _Define& d = player.realm.define();
    const Dictionary& draw = drawRecord(player.realm.world, gacha_id);
    const int64_t type = draw.number("type"), limit = draw.number("lottery_limit"),
                  num_flg = request.number("num_flg"), ticket = request.number("ticket_id"),
                  price = singlePrice(player, gacha_id, draw);
    if (type != d.DEF_GACHA_TYPE_REAL) {
        const bool isEvent = type == d.DEF_GACHA_TYPE_EVENT;
        const auto currency = isEvent ? &_UserStatus::event : &_UserStatus::sp;
        // num_flg 0 asks for the plain draw of num1 at the single price. With 1 the offer is
        // worked out from the points that the player has and the maximum for that currency.
        const DrawOffer offer = num_flg
                                    ? DrawOffer::of(player.status.*currency, price,
                                                    isEvent ? d.DEF_GACHA_EVENT_MAX : d.DEF_GACHA_NORMAL_MAX)
                                    : DrawOffer{draw.number("num1"), price};
        // The order matters: || stops at the first that holds, so a request with a ticket or a
        // num_flg above 1 is refused before spend is reached.
        if (ticket || num_flg > 1 || !player.spend(currency, int32_t(offer.price))) return {};
        return offer.num;
    }

    // The kind of the special tickets comes before the ids of the others.
    if (ticket == d.DEF_ITEM_KIND_SP_GACHA) {
        // The text holds the item and how many of it are used, parted by a colon: 7:2 would take
        // two of item 7. With fewer than two numbers nothing can be paid.
        const auto kind = Str::splitNumbers(draw.text("ticket_detail"), ":");
        if (kind.size() < 2 || !Player::spend(player.items, kind[0], kind[1])) return {};
        return 1;
    }
    // Draws for special tickets alone end here, as that ticket was dealt with above. num_flg has
    // to be 1 to 3, because it becomes part of the field names below.
    if (limit == d.DEF_GACHA_LOTTERY_LIMIT_SP_TICKET || num_flg < 1 || num_flg > 3) return {};
    if (ticket) {
        const bool isSilver = ticket == d.DEF_ITEM_ID_SILVER_GACHA;
        // Tickets other than silver and gold are refused, and so are both of these where the draw
        // takes nothing but lomix. The ticket is spent after these checks.
        if ((!isSilver && ticket != d.DEF_ITEM_ID_GOLD_GACHA) || limit == d.DEF_GACHA_LOTTERY_LIMIT_LOMIX ||
            !Player::spend(player.items, int32_t(ticket),
                           isSilver ? d.DEF_GACHA_TICKET_USE_SILVER : d.DEF_GACHA_TICKET_USE_GOLD))
            return {};
        return 1;
    }
    // Only the single draw can be reduced. For num_flg 2 the cost is read from price2 and the
    // number of characters from num2.
    const int64_t cost = num_flg == 1 ? price : draw.number(fill("price%d", num_flg));
    if (!player.spend(&_UserStatus::lomix, int32_t(cost))) return {};
    return draw.number(fill("num%d", num_flg));
}

// Into the gift box, and told.
std::vector<_NamedRewardData> giveBonus(Player& player, const Dictionary& draw)
{
    // Says what was given, so that the caller can tell it; empty for a draw without a bonus.
    if (!draw.has("bonus")) return {};
    const auto bonuses = readRewards(player.realm.world, draw.text("bonus"));
    for (const auto& bonus : bonuses) player.addGift(bonus, "召喚的贈禮：" + draw.text("name"));
    return bonuses;
}

Reply gacha_set_chara(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const _Define& d = player.realm.define();
    const int64_t gacha_id = request.number("gacha_id");
    const Dictionary& draw = drawRecord(world, gacha_id);
    auto& first = player.state<FirstDraws>();
    const bool isConfirmed = request.number("confirmed_flg");
    // The draw has to exist. A confirmed draw must also be offered by it, be the draw of ten, be
    // paid without a ticket and not have been had before. This is checked ahead of payDraw, so a
    // refusal costs nothing.
    if (!draw.exists() ||
        (isConfirmed &&
         (!draw.number("confirmed_flg") || request.number("num_flg") != d.DEF_GACHA_NUM_FLG_TEN_TIMES ||
          request.number("ticket_id") || first.has(gacha_id, d.DEF_GACHA_NUM_FLG_TEN_TIMES))))
        return refusal(Dishonest);
    const std::optional<int64_t> num = payDraw(player, gacha_id, request);
    if (!num) return refusal(Dishonest);
    // Noted after the payment, so that a draw that could not be paid leaves the first chance as it
    // was.
    if (isConfirmed) first.add(gacha_id, d.DEF_GACHA_NUM_FLG_TEN_TIMES);
    // This has to follow payDraw too: noted earlier, the first single draw would be charged at the
    // full price. One drawn with a ticket is not noted, so the reduced price stays to be had.
    if (!request.number("ticket_id") && request.number("num_flg") == d.DEF_GACHA_NUM_FLG_ONE_TIMES)
        first.add(gacha_id, d.DEF_GACHA_NUM_FLG_ONE_TIMES);

    const DrawPool pool(world, draw);
    std::vector<uint32_t> charas;
    while (std::ssize(charas) < *num) charas.push_back(pool.pick(player.realm));
    const auto isBest = [&](uint32_t id) {
        return world.record("charas", id).number("rare_id") == d.DEF_RARE_UR;
    };
    // The promise of a confirmed draw: if no UR came by itself, one of the drawn, picked at
    // random, is replaced by a UR. The number of characters stays the same, and a draw that
    // already has one is left as it is.
    if (isConfirmed && std::ranges::none_of(charas, isBest))
        charas[size_t(player.realm.chance(int32_t(charas.size())))] = pool.pick(player.realm, d.DEF_RARE_UR);

    Reply reply = success({"user_status", "user_chara", "user_item", "user_present", "gacha_data",
                           "user_gacha_first", "user_mission"});
    Dictionary results;
    std::vector<std::string> files;
    for (const uint32_t chara_id : charas) {
        // Asked before the character is added, as it would count as met afterwards. If the same
        // one comes twice in a draw, the second is judged after the first was added.
        const bool isNew = !player.hasMet(chara_id);
        const uint32_t u_id = player.addChara(chara_id);
        _CharaData data = describeChara(world, player.charas[u_id]);
        data.u_id = u_id;
        // The keys count from 1 in the order drawn.
        results.set(toText(int64_t(results.size() + 1)),
                    Dictionary{{"new_flg", isNew}, {"user_chara", writeChara(data)}});
        for (std::string& file : charaFiles(world, chara_id)) files.push_back(std::move(file));
    }
    // Goes by the number that payDraw gave, not by the flag in the request, so any way of paying
    // that brings ten or more has the bonus.
    if (*num >= BonusFrom)
        if (const auto bonuses = giveBonus(player, draw); !bonuses.empty())
            reply.with("gacha_present_bonus", writeList(bonuses));
    return reply.with("result_data", std::move(results)).withList(files);
}

Reply gacha_set_fate(Player& player, const Dictionary& request)
{
    const World& world = player.realm.world;
    const Dictionary& offer = world.record("fates", request.number("fate_id"));
    // The offer is checked first, and || keeps the fate points from being spent on one that does
    // not exist.
    if (!offer.exists() || !player.spend(&_UserStatus::fate, int32_t(offer.number("fate"))))
        return refusal(Dishonest);
    const auto chara_id = uint32_t(offer.number("chara_id"));
    // The character goes to the gift box and not straight to the player's characters, which is why
    // the reply names user_present and not user_chara.
    player.addGift(
        describeReward(world, {.pri_id = chara_id, .kind = world.define().DEF_REWARD_KIND_CHARA, .num = 1}),
        "命運兌換：命運將你們連在一起。");
    return success({"user_status", "user_present"}).withList(charaFiles(world, chara_id));
}

}  // namespace

// firstFlags stands under two names, because gacha/download.php and gacha/set_chara.php ask for
// the same flags by different ones.
extern const Feature draws{
    .handlers = {{"gacha/download.php", gacha_download, {text("file_version")}},
                 {"gacha/set_chara.php",
                  gacha_set_chara,
                  {text("file_version"), number("gacha_id"), number("num_flg"), number("ticket_id"),
                   flag("confirmed_flg")}},
                 {"gacha/set_fate.php", gacha_set_fate, {text("file_version"), number("fate_id")}}},
    .parts = {{"gacha_data", gachaData},
              {"detail_data", detailData},
              {"first_flg_data", firstFlags},
              {"user_gacha_first", firstFlags},
              {"fate_data", fateData}},
};

}  // namespace server

/*
 * Keeps friendships, applications and invitations, and rewards players for helping others.
 * Handlers that change the lists do so mainly through befriend, turnDown and part, then answer
 * with showFriends, which adds both lists and the files of the people in them. A person may be
 * another player, whose own state is then checked or changed too, or just an entry in the world's
 * people table. thankForHelp and thankHelper both pay through thank, the first for friends from
 * that table and the second for real players.
 */
#include "records/quest/QuestLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/People.h"

// Friends: who they are, who would like to be one, and what they do for one another.
namespace server {

namespace {

// Numbers the people from "1" without gaps: the key comes from the size of the list so far, and
// anyone findPerson does not find is passed over.
Value describeAll(const Player& player, const std::map<uint32_t, int64_t>& people)
{
    Dictionary all;
    for (const auto& [own_id, since] : people)
        if (const auto person = findPerson(player.realm, own_id))
            all.set(toText(int64_t(all.size() + 1)), FriendLib::dicSetData(*person));
    return all;
}

Value userFriend(const Player& player)
{
    return describeAll(player, player.state<Friendships>().friends);
}

Value userFriendApply(const Player& player)
{
    return describeAll(player, player.state<Friendships>().applicants);
}

// Those who lend their leader to a battle.
Value helpUser(const Player& player)
{
    // Keyed by own_id, unlike the two friend lists, which are numbered from 1.
    std::map<int64_t, _QuestHelpUser> helpers;
    for (uint32_t own_id : helpersOf(player))
        if (const auto person = findPerson(player.realm, own_id)) {
            helpers[own_id] = {.own_id = int32_t(own_id),
                               .name = person->name,
                               .sp = gloryOf(player, own_id),
                               .friend_flg = isFriend(player, own_id),
                               .leader = person->leader};
        }
    return writeMap(helpers);
}

// The lists, with what the phone lacks to show them.
Reply showFriends(const Player& player, std::vector<std::string> parts = {})
{
    const World& world = player.realm.world;
    parts.insert(parts.end(), {"user_friend", "user_friend_apply"});
    Reply reply = success(std::move(parts));
    const auto& own = player.state<Friendships>();
    for (const auto* people : {&own.friends, &own.applicants})
        for (const auto& [own_id, since] : *people)
            if (const auto person = findPerson(player.realm, own_id))
                reply.withList(charaFiles(world, person->leader.chara.chara_id))
                    .withList(weaponFiles(world, person->leader.weapon.weapon_id));
    return reply;
}

Reply friend_download(Player& player, const Dictionary&)
{
    meetPeople(player);
    return showFriends(player);
}

Reply remove_friend(Player& player, const Dictionary& request)
{
    part(player, uint32_t(request.number("friend_id")));
    return showFriends(player, {"help_user", "user_mission"});
}

// Only someone who has applied can be answered, so an arbitrary id cannot be made a friend this
// way. A yes needs room on both sides, checked before befriend is called; a no needs none.
Reply set_consent(Player& player, const Dictionary& request)
{
    const auto own_id = uint32_t(request.number("friend_id"));
    auto& own = player.state<Friendships>();
    if (!own.applicants.contains(own_id)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    if (request.number("select_flg")) {
        if (!hasRoomForFriends(player)) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_MY_MAX);
        // Null for someone who is not a player of this realm, in which case there is no second
        // list to check.
        const Player* other = player.realm.players.find(own_id);
        if (other && !hasRoomForFriends(*other)) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_YOU_MAX);
        befriend(player, own_id);
    } else {
        turnDown(player, own_id);
    }
    return showFriends(player, {"help_user", "user_mission"});
}

Reply set_all_reject(Player& player, const Dictionary&)
{
    // A copy, so that the loop does not depend on what turnDown does to the player's own list.
    const auto applicants = player.state<Friendships>().applicants;
    for (const auto& [own_id, since] : applicants) turnDown(player, own_id);
    return showFriends(player, {"help_user"});
}

// What stands in the way of a friendship that is not there yet.
ReplyCode checkApplication(const Player& player, uint32_t own_id)
{
    // The order decides which code is reported: an existing friend is named as such even if an
    // application is still noted in asked. Success also guarantees that findPerson has found
    // somebody.
    const auto& own = player.state<Friendships>();
    if (own_id == player.own_id || !findPerson(player.realm, own_id))
        return &_Define::DEF_RETURN_CODE_FRIEND_SEARCH_NONE;
    if (isFriend(player, own_id)) return &_Define::DEF_RETURN_CODE_FRIEND_SEARCH_EXISTS;
    if (own.asked.contains(own_id)) return &_Define::DEF_RETURN_CODE_FRIEND_APPLY_EXISTS;
    return &_Define::DEF_RETURN_CODE_SUCCESS;
}

Reply get_search_user(Player& player, const Dictionary& request)
{
    const auto own_id = uint32_t(request.number("friend_id"));
    const ReplyCode code = checkApplication(player, own_id);
    if (code != &_Define::DEF_RETURN_CODE_SUCCESS) return refusal(code);
    // Can be dereferenced because checkApplication has just found this person.
    const _FriendData person = *findPerson(player.realm, own_id);
    return success()
        .with("friend_search", Dictionary{{"1", FriendLib::dicSetData(person)}})
        .withList(charaFiles(player.realm.world, person.leader.chara.chara_id))
        .withList(weaponFiles(player.realm.world, person.leader.weapon.weapon_id));
}

Reply set_apply(Player& player, const Dictionary& request)
{
    constexpr size_t MostApplicants = 30;
    const auto own_id = uint32_t(request.number("friend_id"));
    if (const ReplyCode code = checkApplication(player, own_id); code != &_Define::DEF_RETURN_CODE_SUCCESS)
        return refusal(code);
    if (!hasRoomForFriends(player)) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_MY_MAX);
    auto& own = player.state<Friendships>();
    if (Player* other = player.realm.players.find(own_id)) {
        auto& theirs = other->state<Friendships>();
        if (!hasRoomForFriends(*other)) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_YOU_MAX);
        // With 29 waiting, one more gets in; with 30, the next is refused.
        if (theirs.applicants.size() >= MostApplicants)
            return refusal(&_Define::DEF_RETURN_CODE_FRIEND_APPLY_MAX);
        theirs.applicants[player.own_id] = player.realm.now();
    }
    // In the people table a full list is a fixed word in the record, not a count.
    const std::string& full = player.realm.world.record("people", own_id).text("full");
    if (full == "friends") return refusal(&_Define::DEF_RETURN_CODE_FRIEND_YOU_MAX);
    if (full == "applicants") return refusal(&_Define::DEF_RETURN_CODE_FRIEND_APPLY_MAX);
    // This entry is what makes checkApplication turn down a second application to the same person.
    own.asked[own_id] = player.realm.now();
    // Who has asked already hears a yes.
    if (own.applicants.contains(own_id)) befriend(player, own_id);
    return showFriends(player, {"help_user", "user_mission"});
}

// Both who has invited a player and who was invited get a present, each player once for being invited.
Reply set_invite(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const auto own_id = uint32_t(request.number("friend_id"));
    if (own_id == player.own_id || !findPerson(player.realm, own_id))
        return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // invite_own_id records the inviter and also serves as the once-only mark, so any value but
    // zero ends the request here.
    if (player.status.invite_own_id) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_INVITE_EXISTS);
    const auto thank = [](Player& whom, int32_t item_id, int32_t num, const char* message) {
        const auto thing = describeReward(
            whom.realm.world,
            {.pri_id = uint32_t(item_id), .kind = whom.realm.define().DEF_REWARD_KIND_ITEM, .num = num});
        whom.addGift(thing, message);
    };
    player.status.invite_own_id = int32_t(own_id);
    thank(player, d.DEF_FRIEND_INVITE_ACCEPT_ITEM_ID, d.DEF_FRIEND_INVITE_ACCEPT_ITEM_NUM,
          "接受好友招待的禮物");
    if (Player* other = player.realm.players.find(own_id)) {
        // The count is read before it is raised. If DEF_FRIEND_INVITE_MAX were 5, counts 0 to 4
        // would bring the inviter a gift and a sixth guest would not, though that guest is still
        // thanked. Counting goes on past the limit but stops at 127, the most an int8_t can hold.
        if (other->status.invite_cnt < d.DEF_FRIEND_INVITE_MAX)
            thank(*other, d.DEF_FRIEND_INVITE_ITEM_ID, d.DEF_FRIEND_INVITE_ITEM_NUM, "招待好友的禮物");
        if (other->status.invite_cnt < std::numeric_limits<int8_t>::max()) ++other->status.invite_cnt;
    }
    return success({"user_status", "user_present"});
}

// Adds one act of help to the running summary in thanks and pays the glory at once. Only the first
// name is kept: help worth 10 to A and then 20 to B leaves the name A, a cnt of 2 and an sp of 30.
void thank(Player& helper, uint32_t own_id, const std::string& name)
{
    const int32_t sp = gloryOf(helper, own_id);
    if (helper.thanks.cnt++ == 0) helper.thanks.name = name;
    helper.thanks.sp += sp;
    helper.earn(&_UserStatus::sp, sp);
}

}  // namespace

void thankForHelp(Player& player)
{
    meetPeople(player);
    // Stores the new login time and keeps the old one in a single step. A first login has no
    // earlier time to measure from, so it only sets the mark.
    const int64_t now = player.realm.now(), before = std::exchange(player.login_time, now);
    if (before == 0) return;
    for (const auto& [own_id, since] : player.state<Friendships>().friends) {
        const Dictionary& person = player.realm.world.record("people", own_id);
        // hours_ago counts back from now, and a friend gives thanks only if that moment lies after
        // the previous login. With hours_ago at 5, a player last here 8 hours ago is thanked, one
        // last here 3 hours ago is not.
        if (person.exists() && now - person.number("hours_ago") * 3600 > before)
            thank(player, own_id, person.text("name"));
    }
}

// Credits the helper's own state, not the winner's. A helper who is not a player of the realm has
// no such state and is passed over.
void thankHelper(const Player& winner, uint32_t helper_id)
{
    if (Player* helper = winner.realm.players.find(helper_id))
        thank(*helper, winner.own_id, winner.status.name);
}

extern const Feature social{
    .handlers = {{"friend/download.php", friend_download, {text("file_version")}},
                 {"friend/remove_friend.php", remove_friend, {text("file_version"), number("friend_id")}},
                 {"friend/set_consent.php",
                  set_consent,
                  {text("file_version"), number("friend_id"), flag("select_flg")}},
                 {"friend/set_all_reject.php", set_all_reject, {text("file_version")}},
                 {"friend/get_search_user.php", get_search_user, {text("file_version"), number("friend_id")}},
                 {"friend/set_apply.php", set_apply, {text("file_version"), number("friend_id")}},
                 {"menu/friend/set_invite.php", set_invite, {text("file_version"), number("friend_id")}}},
    .parts = {{"help_user", helpUser}, {"user_friend", userFriend}, {"user_friend_apply", userFriendApply}},
};

}  // namespace server

/*
 * Builds the list of requests that the tests of failures, full disks and missions have a player
 * cause. A deed pairs the path of a request with a function that makes the scene to begin in and
 * with the commands that lead from there to the request. What a deed needs, such as a filled party
 * or an altered draft, is prepared when its function is called and not when the list is built, so
 * it meets the game as earlier deeds left it. allDeeds gives the whole list, and someDeeds cuts a
 * third out of it in the same order.
 */
#pragma once

#include "records/chara/PartyEdit.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "social/FriendScreens.h"
#include "social/InvitationScene.h"
#include "tests/app/Veteran.h"
#include "ui/lists/DrumrollLib.h"
#include "ui/party/PartyDrafts.h"

// Gives each screen a plain function of its own, which can stand in the list where other deeds
// have a route.
template <class Screen>
RefPtr<Scene> screenOf()
{
    return Scene::with(make<Screen>());
}

// Those who are free take the empty places of the party that is shown.
inline void fillUp(PartyEdit& parties)
{
    for (const _CharaData& chara : CharaLib::readAllData()) {
        // Read anew for each character, since the one chosen before has taken a place.
        const auto members = parties.members();
        // An empty place is one whose character has the id 0. With ids 7, 0, 9, 0 place 1 is found
        // first, and place 3 once that is filled; when no 0 is left the function returns, and a
        // full party stays as it was.
        const auto free = std::ranges::find(members, 0u, [](auto& member) { return member.chara.u_id; });
        if (free == members.end()) return;
        // The place stays open for the next character when this one is off.
        if (parties.standing(chara).isOff()) continue;
        parties.choosePlace(int(free - members.begin()));
        parties.chooseChara(chara);
    }
}

// Each prepares what it needs, and can be the first. One that uses up what others need, as all gifts or free
// weapons, stands behind them.
inline std::vector<Deed> allDeeds()
{
    Routes& all = routes();
    const auto menu = [] { return routes().menu(); };
    const std::string yes = "tap Popup/Button/Yes.png", ifAsked = "if Popup/Button/Yes.png",
                      decide = "tap Popup/Button/Decision.png", box = "tap All/Window/BrownBlack12x12x12.png",
                      entry = "tap All/Frame/ListButton.png", goOut = "tap Explore/ExploreGoLabel.png",
                      start = "tap All/Button/StartOn.png";
    // A party waits to go out, unless it is away.
    const auto expedition = [] {
        ExpeditionParties parties(0);
        fillUp(parties);
        RefPtr<Scene> scene = routes().explore();
        // The drafts are sent from the layer of the very scene that is returned, since the
        // commands that follow send this party out.
        scene->layer()->run(sendDrafts(*scene->layer()));
        return scene;
    };
    // Captured by copy below, since those lambdas are called after this function has returned.
    const QuestChoice choice{.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1};
    // The first party begins with another member, whom the server does not know there yet.
    const auto edited = [](Routes::Screen Routes::*screen) {
        // Keeps only the pointer to the route. The parties are read and changed when the deed
        // begins, so a deed before it that changed them cannot leave an old copy here.
        return [screen] {
            // The record at index 1 is given the members of the one at index 0, with the first two
            // changed over: 11, 12, 13 becomes 12, 11, 13.
            _PartyData party = PartyLib::readPartyAllData()[1];
            party.chara_uid = PartyLib::readPartyAllData()[0].chara_uid;
            std::swap(party.chara_uid[0], party.chara_uid[1]);
            // All parties go in first and the altered one after them; the other way round the
            // unaltered record of the same party would be written last.
            PartyLib::writeTempData(PartyLib::readPartyAllData());
            PartyLib::writeTempData(party);
            return (routes().*screen)();
        };
    };
    // The order is part of the list: a test that runs a slice goes through it from front to back
    // on one account. A false at the end marks a request for which the tests count no changes on
    // the server. An empty list of commands means that opening the scene is enough to send it.
    return {
        {"friend/download.php", all.friends, {}, false},
        {"friend/remove_friend.php", all.friends, {entry, yes}},
        {"friend/set_consent.php", screenOf<FriendApplyScene>, {entry, "tap Popup/Button/Reject.png"}},
        {"friend/set_all_reject.php", screenOf<FriendApplyScene>, {"tap Friend/AllRejectLabel.png", yes}},
        {"friend/get_search_user.php",
         screenOf<FriendSearchScene>,
         {"tap ID:", "type 900005", "tap Popup/Button/SearchOn.png"},
         false},
        {"friend/set_apply.php",
         screenOf<FriendSearchScene>,
         // Whoever has been asked already is not asked again.
         {"tap ID:", "type 900005", "tap Popup/Button/SearchOn.png", "if Popup/Button/Apply.png"}},
        {"menu/friend/set_invite.php",
         screenOf<InvitationScene>,
         {"drag 160,200 160,420", "tap ID:", "type 900006", decide}},
        {"presentbox/accept.php", all.presentBox, {"tap PresentBox/AcceptButton.png"}},
        {"presentbox/lump_accept.php",
         all.presentBox,
         {"tap PresentBox/LumpAcceptLabel.png", "tap PresentBox/LumpAcceptLabel2.png"}},
        {"mission/result.php", all.mission, {"tap All/Label/Reward.png"}},
        {"menu/mystatus/set_name.php", menu, {"tap Menu/MyStatus.png", box, "type 7", decide, yes}},
        {"menu/serial/set_input.php",
         menu,
         {"tap Menu/Serialcode.png", "tap 冒險者公會會報讀者特典", box, "type 11223344", decide, yes}},
        {"menu/soundpush/set_push_setting.php",
         menu,
         {"tap Menu/SoundPush.png", "tap Menu/SoundPush/offoff.png", decide}},
        {"menu/migration/set_pass_sdk.php",
         menu,
         {"tap Menu/DataTakeover.png", box, "type abcd1234", decide, yes}},
        {"reeview/set_reward.php",
         [] {
             share().reeviewFlg = true;
             return routes().home();
         },
         {"until ReeviewPopup", "run 1", "tap Reeview/Reeview.png"}},
        {"collabo/download.php", [] { return routes().collaboration("collabo_1", 1); }, {}},
        {"menu/picturebook/download_chara_book_num.php",
         all.pictureBook,
         {"tap Menu/PictureBook/Chara.png"},
         false},
        {"menu/picturebook/download_chara_book.php",
         all.pictureBook,
         {"tap Menu/PictureBook/Chara.png"},
         false},
        {"menu/picturebook/download_chara_story_book.php",
         all.pictureBook,
         {"tap Menu/PictureBook/CharaStory.png"},
         false},
        {"menu/picturebook/download_event_book_list.php",
         all.pictureBook,
         {"tap Menu/PictureBook/EventStory.png"},
         false},
        {"menu/picturebook/download_event_book_detail.php",
         all.pictureBook,
         {"tap Menu/PictureBook/EventStory.png", "until img/book/period_1.png", "tap img/book/period_1.png",
          "tap img/banner/event_1.png"},
         false},
        {"menu/picturebook/download_adv.php",
         all.pictureBook,
         {"tap Menu/PictureBook/MainStory.png", "until img/book/country_1.png", "tap img/book/country_1.png",
          "tap img/area/1_list.png", "tap img/stage/1.png"},
         false},
        {"quest/ranking/download.php",
         [choice] { return routes().partyChoice(choice); },
         {"tap Battle/Value/Ranking.png"},
         false},
        {"chara_story/map_download.php", [] { return routes().charaStoryMap(1, 1); }, {}, false},
        {"battle/download.php", [choice] { return routes().battle(choice); }, {}, false},
        {"battle/update.php", [choice] { return routes().battle(choice); }, {}},
        {"edit/set_party.php", edited(&Routes::partyEdit), {"tap All/Footer/MypageButton.png"}},
        {"edit/set_auto.php",
         all.partyEdit,
         {"drag 210,400 110,400 0.1", "tap Edit/AutoEditButtonNormal.png", "tap 160,115",
          "tap Popup/Button/No.png"}},
        {"edit/set_main.php",
         [] {
             BattleParties parties;
             // Has to precede fillUp, which fills whichever party is shown.
             parties.show(1);
             fillUp(parties);
             return routes().partyEdit();
         },
         {"drag 210,400 110,400 0.1", "tap Edit/MainButtonOn.png"}},
        {"chara/set_lock.php", all.charaList, {"tap 32,377", "tap Chara/CharaLockOn.png", "back"}},
        {"weapon/set_equip.php",
         all.weaponChange,
         {"tap All/Thum/None.png", "tap All/Thum/Equip.png", "tap Weapon/WeaponChange1.png", yes}},
        {"weapon/set_sale.php",
         all.weaponSale,
         {"tap 32,377", "tap Sale/StartButtonOn.png", "tap Popup/Button/Sale.png", ifAsked}},
        {"material/set_sale.php",
         all.materialSale,
         {"tap img/material/13.png", "tap All/Bar/SliderPlus.png", "tap Sale/StartButtonOn.png",
          "tap Popup/Button/Sale.png", ifAsked}},
        {"weapon/set_create.php", all.weaponCreate, {"tap 263,214", "tap Popup/Button/Alchemy.png"}},
        {"weapon/set_alchemy.php",
         all.weaponAlchemy,
         {"tap 32,340", "tap 32,340", "tap Weapon/AlchemyOn.png", "tap Popup/Button/Alchemy.png"}},
        {"tw_weapon/download.php", all.weaponDecompose, {}, false},
        {"tw_weapon/result.php",
         all.weaponDecompose,
         {"until WeaponReworkScene", "tap 32,300", "tap Vantrel/Decompose/StartButtonOn.png",
          "tap Vantrel/Decompose/DecomposeButton.png", ifAsked}},
        {"tw_weapon_reset/download.php", all.weaponRemake, {}, false},
        {"tw_weapon_reset/result.php",
         all.weaponRemake,
         {"until WeaponReworkScene", "tap 32,300", "tap Vantrel/Remake/StartButtonOn.png",
          "tap Vantrel/Remake/RemakeButton.png", ifAsked}},
        {"chara/set_strongest.php",
         [] { return routes().weaponChange(); },
         {"tap All/ViewChange/Selected.png", "run 1", "tap 160,115", yes}},
        {"powerup/set_chara.php",
         [] {
             // Both are stored before the screen is made: a sort order or a base character left by
             // an earlier deed could put other thumbs under the fixed places that are tapped.
             DrumrollLib::writeRows(SortList::PowerupBase, {.where = 2, .sort = 3});
             PowerupLib::writeBaseCharaUid(0);
             return routes().powerup();
         },
         {"tap 1_thum.png", "tap 32,340", ifAsked, "tap Powerup/StartButtonOn.png",
          "tap Popup/Button/Powerup.png", ifAsked}},
        {"chara/set_sale.php",
         all.charaSale,
         {"tap 32,377", "tap Sale/StartButtonOn.png", "tap Popup/Button/Sale.png", ifAsked}},
        {"explore/set_party.php",
         [] {
             ExpeditionParties parties(0);
             // Changes nothing when the party is full already, and then the deed has only the two
             // places chosen below to make a difference that can be sent.
             fillUp(parties);
             // Two change over, also when there was no free place.
             parties.choosePlace(0);
             parties.choosePlace(1);
             return routes().explore();
         },
         {goOut, "tap Explore/PartyEditLabel.png", "back"}},
        {"explore/set_start.php", expedition, {goOut, start}},
        {"explore/result.php",
         expedition,
         {"if Explore/ExploreGoLabel.png", "if All/Button/StartOn.png",
          "until Explore/ExploreEndWaitLabel.png", "clock 900", "tap Explore/RewardLabel.png"}},
        {"explore/set_cancel.php",
         expedition,
         {"if Explore/ExploreGoLabel.png", "if All/Button/StartOn.png", "until Explore/ExploreNow.png",
          "tap Explore/ExploreCancelLabel.png", yes}},
    };
}

// A third of them, since all take a minute: another one for each test, and with each seed.
inline std::vector<Deed> someDeeds(int test)
{
    const std::vector<Deed> all = allDeeds();
    // Tests 0, 1 and 2 get three different thirds under one seed: with seed 4 they take 1, 2 and
    // 0, so together they cover the list.
    const size_t third = size_t(test + testing::UnitTest::GetInstance()->random_seed()) % 3;
    // Multiplied before it is divided, so that no deed falls between two slices when the count is
    // no multiple of 3: 40 deeds give 0 to 12, 13 to 25 and 26 to 39.
    return {all.begin() + ptrdiff_t(all.size() * third / 3),
            all.begin() + ptrdiff_t(all.size() * (third + 1) / 3)};
}

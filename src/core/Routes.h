#pragma once

#include <functional>
#include <vector>

#include "engine/Scene.h"

struct _UserBattleIncentive;
struct _DetailData;
struct _FriendData;
struct QuestChoice;

// Where one room of the game leads to another without knowing it: each room fills in its own screens when the
// app starts.
//
//     Director::get().replace(routes().home());
struct Routes {
    using Screen = std::function<RefPtr<Scene>()>;
    // Stands over a still picture of the layer that opens it.
    using Overlay = std::function<RefPtr<Scene>(Layer&)>;
    // One of several characters or weapons, from which one leafs to the others. To be pushed.
    using Details =
        std::function<RefPtr<Scene>(size_t index, const std::vector<_DetailData>& pairs, bool isViewOnly)>;

    // The publisher's logo, with which the app begins.
    Screen start;
    Screen title;
    // The way of a new player into the game, and what may come of it: the choice of a name, the tip before
    // the battle, the battle, the stories by their step, the first draw, and the tour of the home screen.
    Screen tutorial;
    Screen nameRegistration;
    Screen tutorialBattleWait;
    Screen tutorialBattle;
    std::function<RefPtr<Scene>(int step)> tutorialStory;
    Screen tutorialGacha;
    Screen tutorialMypage;
    // Brings the phone up to date. The first leads home, the second back into a battle.
    Screen login;
    Screen battleReturnLogin;
    // Offers to go on with the battle that was interrupted, and goes on with it.
    Overlay battleReturn;
    Screen battleReturnDownload;
    // The six places of the bottom menu, and the menu of the top bar.
    Screen home;
    Screen quests;
    Screen weapons;
    Screen gacha;
    Screen shop;
    Screen friends;
    Screen menu;
    // The shop for a player who lacks an item of this kind. Some kinds lead straight to the premium currency.
    std::function<RefPtr<Scene>(int itemKind)> shopFor;
    // Home after a login: it shows all that is new, and what helping friends has earned.
    std::function<RefPtr<Scene>(const _UserBattleIncentive&)> homeAfterLogin;
    // What the home screen leads to besides.
    Screen presentBox;
    Screen mission;
    Screen partyEdit;
    Screen charaList;
    // The player may lock their own characters there.
    Details charaDetail;
    Details weaponDetail;
    // Characters as the collection book shows them, by their numbers there.
    std::function<RefPtr<Scene>(size_t index, const std::vector<_DetailData>& charas)> charaBook;
    // What the weapon place leads to, back to which all of them lead.
    Screen weaponCreate;
    Screen weaponAlchemy;
    Screen weaponSale;
    Screen weaponDecompose;
    Screen weaponRemake;
    Screen materials;
    Screen materialSale;
    // All equipped weapons, and the choice of one for a character in place of what it carries.
    Screen weaponChange;
    std::function<RefPtr<Scene>(uint32_t weapon_uid, uint32_t chara_uid)> weaponSelect;
    Screen powerupSelect;
    Screen charaSale;
    Screen explore;
    // Spends an item to have an expedition party back sooner.
    std::function<RefPtr<Scene>(Layer& caller, int party_id, int64_t clear_time)> exploreHaste;
    Screen charaStories;
    // The map of a character's stories, opened on one of them.
    std::function<RefPtr<Scene>(uint32_t map_id, uint32_t story_id)> charaStoryMap;
    // The collection book: all characters there are, and the stories that can be read again.
    Screen pictureBook;
    // The way into every battle: who helps, which party fights, the battle itself. And where the player gets action
    // points for a stage that costs more than they have.
    using QuestStep = std::function<RefPtr<Scene>(const QuestChoice&)>;
    QuestStep helperChoice;
    QuestStep partyChoice;
    QuestStep battle;
    std::function<RefPtr<Scene>(Layer& caller, const QuestChoice&)> actHeal;
    // What a battle may lead to: the party stands up again (so many times at most, -1 for ever), the helper is asked
    // for friendship, and a raid that was lost leaves its boss with so much life. Null as long as there is none.
    std::function<RefPtr<Scene>(Layer& battle, int left)> revival;
    std::function<RefPtr<Scene>(Layer& battle, const _FriendData&)> friendRequest;
    std::function<RefPtr<Scene>(Layer& battle, int32_t hp, int rushGauge, int rushCount)> eventRaidLost;
    // The events' own stages, to which the choice of a helper leads back.
    std::function<RefPtr<Scene>(uint32_t area_id)> eventExtraStages;
    Screen eventRaidTimes;
    Screen eventTowerStages;
    struct Story {
        std::string script;
        // The screen behind it is darker.
        bool isDark = false;
        bool canSkip = true;
        // Hears of each shot that is shown, by its index from 0.
        std::function<void(size_t shot)> shown = nullptr;
    };
    // Plays a story over its caller, and closes when it has ended: routes().story(*this, {script}).
    std::function<RefPtr<Scene>(Layer& caller, const Story&)> story;
    // To grow a character who is chosen there.
    Screen powerup;
    Screen arousal;
    // What it shows by itself when the player arrives.
    Overlay loginBonus;
    Overlay loginPopups;
    Overlay campaign;
    Overlay review;
    // A notice, or the list of all for 0.
    std::function<RefPtr<Scene>(Layer&, uint32_t infoId)> info;
    // What its banners lead to besides: one draw, fate, the quests of events.
    Screen externalLinks;
    std::function<RefPtr<Scene>(const std::string& picture, uint32_t collaboId)> collaboration;
    std::function<RefPtr<Scene>(uint32_t drawId)> draw;
    Screen fate;
    Screen eventQuests;
    // The events by their kinds. A raid and a tower are entered once, before their top screens open.
    Screen eventExtra;
    Screen eventExtraAfter;
    Screen eventRaid;
    Screen eventRaidEntry;
    // The story that a raid tells, before it goes on.
    std::function<RefPtr<Scene>(const std::string& script)> eventRaidStory;
    Screen eventTower;
    Screen eventTowerEntry;
    Screen eventTowerAfter;
    Overlay purchaseHistory;
    Screen friendInvitation;
    Screen maintenance;
    Overlay newVersion;
    Overlay quit;
};

Routes& routes();

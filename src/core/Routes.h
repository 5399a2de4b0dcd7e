#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Scene.h"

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

    // startup: the publisher's logo, with which the app begins, the title, and what keeps the game closed.
    Screen start;
    Screen title;
    Screen nameRegistration;
    Screen maintenance;
    Overlay newVersion;
    // Brings the phone up to date. The first leads home, the second back into a battle.
    Screen login;
    Screen battleReturnLogin;

    // tutorial: the way of a new player into the game, and what may come of it: the tip before the battle,
    // the battle, the stories by their step, the first draw, and the tour of the home screen.
    Screen tutorial;
    Screen tutorialBattleWait;
    Screen tutorialBattle;
    std::function<RefPtr<Scene>(int step)> tutorialStory;
    Screen tutorialGacha;
    Screen tutorialMypage;

    // home
    Screen home;
    // After a login: it shows all that is new, and what helping friends has earned.
    std::function<RefPtr<Scene>(const _UserBattleIncentive&)> homeAfterLogin;
    // The menu of the top bar.
    Screen menu;
    Overlay purchaseHistory;
    Overlay review;
    Overlay quit;
    // A notice, or the list of all for 0.
    std::function<RefPtr<Scene>(Layer&, uint32_t infoId)> info;
    Screen externalLinks;
    std::function<RefPtr<Scene>(const std::string& picture, uint32_t collaboId)> collaboration;

    // book: all characters there are, and the stories that can be read again.
    Screen pictureBook;

    // chara
    Screen charaList;
    Screen partyEdit;
    // The player may lock their own characters there.
    Details charaDetail;
    // Characters as the collection book shows them, by their numbers there.
    std::function<RefPtr<Scene>(size_t index, const std::vector<_DetailData>& charas)> charaBook;

    // quest
    Screen quests;
    Screen eventQuests;
    // The way into every battle: who helps, and which party fights.
    using QuestStep = std::function<RefPtr<Scene>(const QuestChoice&)>;
    QuestStep helperChoice;
    QuestStep partyChoice;
    Screen explore;
    Screen charaStories;
    // The map of a character's stories, opened on one of them.
    std::function<RefPtr<Scene>(uint32_t map_id, uint32_t story_id)> charaStoryMap;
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

    // battle
    QuestStep battle;
    // Offers to go on with the battle that was interrupted, and goes on with it.
    Overlay battleReturn;
    Screen battleReturnDownload;

    // weapon: the place itself, and what it leads to, back to which all of them lead.
    Screen weapons;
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
    Details weaponDetail;

    // growth: the place itself, and the growth of a character who is chosen there.
    Screen powerupSelect;
    Screen powerup;
    Screen arousal;
    Screen charaSale;

    // gacha: all draws, one of them, and the exchange of fate.
    Screen gacha;
    std::function<RefPtr<Scene>(uint32_t drawId)> draw;
    Screen fate;
    // The box of an extra event or of a tower; after the event it leads back to where the results are.
    using Box = std::function<RefPtr<Scene>(uint32_t event_id, uint32_t box_id, bool isAfter)>;
    Box extraBox;
    Box towerBox;

    // shop
    Screen shop;
    // For a player who lacks an item of this kind. Some kinds lead straight to the premium currency.
    std::function<RefPtr<Scene>(int itemKind)> shopFor;
    // More action points for a stage that costs more than there are.
    std::function<RefPtr<Scene>(Layer& caller, const QuestChoice&)> actHeal;
    // Spends an item to have an expedition party back sooner.
    std::function<RefPtr<Scene>(Layer& caller, int party_id, int64_t clear_time)> exploreHaste;
    // A fallen party stands up again, so many times at most, -1 for ever.
    std::function<RefPtr<Scene>(Layer& battle, int left)> revival;

    // event: a raid and a tower are entered once, before their top screens open.
    Screen eventExtra;
    Screen eventExtraAfter;
    Screen eventRaid;
    Screen eventRaidEntry;
    // The same top screen, once the server has ended a hunt that the phone takes for running.
    Screen eventRaidOver;
    Screen eventTower;
    Screen eventTowerEntry;
    Screen eventTowerAfter;
    // The events' own stages, to which the choice of a helper leads back.
    std::function<RefPtr<Scene>(uint32_t area_id)> eventExtraStages;
    Screen eventRaidTimes;
    Screen eventTowerStages;
    // A story that the event tells, before it goes on.
    std::function<RefPtr<Scene>(const std::string& script)> eventStory;
    // A raid that was lost leaves its boss with so much life.
    std::function<RefPtr<Scene>(Layer& battle, int32_t hp, int rushGauge, int rushCount, const Screen& next)>
        eventRaidLost;

    // social
    Screen friends;
    Screen friendInvitation;
    // A battle's helper is asked for friendship.
    std::function<RefPtr<Scene>(Layer& battle, const _FriendData&)> friendRequest;
    Screen presentBox;
    Screen mission;
    // What greets a player who comes home.
    Overlay loginBonus;
    Overlay loginPopups;
    Overlay campaign;
};

Routes& routes();

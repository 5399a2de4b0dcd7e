/*
 * Shows one enemy at a time and lets buttons make it enter, attack, be hurt or fall. Lair goes
 * round the Enemies table, replacing its BattleEnemyLib at each step, and the sections to play are
 * read from the animation file itself. Deeds end in a callback that puts the enemy back to
 * waiting, except for a fall.
 */
#include <map>

#include "app/GalleryPages.h"
#include "battle/stage/BattleEnemyLib.h"
#include "core/DefineLib.h"
#include "records/battle/MotionLib.h"

namespace {

constexpr struct {
    // A pointer to the member and not its value, because the table is constexpr while the
    // constants are read from define() when the enemy is made.
    int8_t _Define::*type;
    int motion;
    uint32_t img_id;
    const char* name;
} Enemies[] = {
    {&_Define::DEF_ENEMY_TYPE_NORMAL, 11, 4, "灰狼"},
    {&_Define::DEF_ENEMY_TYPE_MEDIUM_ENEMY, 12, 34, "牛頭巨人"},
    {&_Define::DEF_ENEMY_TYPE_DRAGON, 13, 52, "紅龍"},
    {&_Define::DEF_ENEMY_TYPE_GOLEM, 14, 51, "岩石巨像"},
    {&_Define::DEF_ENEMY_TYPE_SNAKE, 15, 54, "蛇髮魔女"},
    {&_Define::DEF_ENEMY_TYPE_BEAR, 16, 53, "巨斧熊王"},
    {&_Define::DEF_ENEMY_TYPE_MEDIUM_CHARA, 17, 61, "墮落騎士"},
};

// An enemy of each type, and all that it can do.
class Lair final : public Layer {
public:
    // Calling next() here works because m_enemy and m_turn have their initial values before the
    // body runs.
    explicit Lair(Gallery& gallery) : m_gallery(gallery) { next(); }

    void next()
    {
        // The turn is taken before it is raised, so the wolf comes first; with seven entries, turn
        // 7 is entry 0 again.
        const auto& kind = Enemies[m_turn++ % std::size(Enemies)];
        removeChild(m_enemy);
        m_enemy = addChild(BattleEnemyLib::create(kind.motion, {}, sectionsOf(kind.motion)));
        m_enemy->setGround(this);
        m_enemy->setPosition(m_enemy->getForwardPosX(), contentSize().height / 2 - 16);
        m_enemy->nextEnemy({.img_id = kind.img_id,
                            .motion_id = kind.motion,
                            .attr_id = 1,
                            .tribe_id = 1,
                            .type = define().*kind.type,
                            .hp = 700,
                            .hp_max = 1000});
        m_gallery.say(kind.name);
        // Compares which member is meant, not its number. All but the normal type make an entrance
        // at once.
        if (kind.type != &_Define::DEF_ENEMY_TYPE_NORMAL) enter();
    }
    void enter()
    {
        m_enemy->entryBigEnemy(bind(this, [this] { m_enemy->act(Pose::Wait); }));
    }
    // A template, so that each pose gives a method without parameters that fits the table of
    // buttons.
    template <Pose What>
    void act()
    {
        // An earlier deed may have left the enemy hidden.
        m_enemy->setVisible(true);
        m_enemy->act(What,
                     bind(this,
                          [this] {
                              // A fallen enemy stays down until another button is pressed.
                              if (What != Pose::Fallen) m_enemy->act(Pose::Wait);
                          }),
                     [] {});
    }

private:
    // All that its animation has: whatever it does begins with a section of that name.
    static _BattleMotionFrameData sectionsOf(int motion)
    {
        _BattleMotionFrameData data{.motion_id = motion};
        // A null list marks a deed whose sections are to be left out.
        const std::map<std::string, std::vector<std::string>*> deeds{
            {"entry", &data.entry},     {"attack_simple", &data.attack_simple},
            {"attack_strong", nullptr}, {"attack_all", &data.attack_all},
            {"down", &data.down},       {"damage", &data.damage},
            {"base", nullptr}};
        std::vector<std::string>* deed = nullptr;
        // A known name opens a group, and unknown names after it join the same group. Sections
        // "entry", "a", "base", "b" give entry the first two; "base" has no list, so it and "b"
        // are dropped. Sections before the first known name are dropped as well.
        for (const std::string& name : Animation::create(MotionLib::getSamPath(motion))->sections()) {
            if (const auto next = deeds.find(name); next != deeds.end()) deed = next->second;
            if (deed) deed->push_back(name);
        }
        return data;
    }

    Gallery& m_gallery;
    BattleEnemyLib* m_enemy = nullptr;
    size_t m_turn = 0;
};

}  // namespace

void GalleryPages::enemies(Node& page, Gallery& gallery)
{
    auto* lair = page.addChild(make<Lair>(gallery));
    constexpr std::pair<const char*, void (Lair::*)()> Buttons[] = {{"換一個", &Lair::next},
                                                                    {"登場", &Lair::enter},
                                                                    {"攻擊", &Lair::act<Pose::Attack>},
                                                                    {"全體", &Lair::act<Pose::Range>},
                                                                    {"受傷", &Lair::act<Pose::Hurt>},
                                                                    {"倒下", &Lair::act<Pose::Fallen>}};
    float x = 30;
    for (const auto& [caption, deed] : Buttons) {
        addButton(page, caption, {x, 30}, bind(lair, deed), 50);
        x += 52;
    }
}

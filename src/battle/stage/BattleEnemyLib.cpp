/*
 * Draws an enemy and plays its poses, with its life, tribe sign, blows and damage numbers as
 * children. nextEnemy swaps pictures and life; act or entryBigEnemy then leads to begin, which
 * plays a first section, and animationEnded goes through the following ones with perform until the
 * deed is over and the caller is told. Beside this, strike counts the blows on their way; act,
 * feel and updateLife share those counts, so that neither pose nor life bar gives a blow away
 * before it lands.
 */
#include "battle/stage/BattleEnemyLib.h"

#include <cstdlib>
#include <utility>

#include "core/Base.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/Missing.h"
#include "records/battle/EnemyLib.h"
#include "records/battle/MotionLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

constexpr int Bars = 51, Tribe = 52, Blow = 53, Number = 54;

// The animation's pictures, named by its number and their size, and the enemy's parts that fill them.
struct Part {
    const char* place;
    const char* part;
    bool isOptional = false;
};
constexpr Part Whole[] = {{"250x250", "base"}};
constexpr Part Dragon[] = {
    {"222x149", "arm"},           {"368x292", "body"},       {"362x275", "chin"},
    {"209x146", "claw_back"},     {"223x139", "claw_front"}, {"335x184", "elbow_back"},
    {"374x223", "elbow_front"},   {"191x281", "gill_back"},  {"181x266", "gill_front"},
    {"434x335", "head"},          {"230x168", "heel_back"},  {"273x190", "heel_front"},
    {"266x227", "horn_bottom"},   {"367x250", "horn_top"},   {"290x221", "neck_bottom"},
    {"218x204", "neck_middle"},   {"335x317", "neck_top"},   {"221x166", "shoulder"},
    {"241x178", "shoulder_skin"},
};
constexpr Part Golem[] = {
    {"139x171", "arm_back"},       {"165x172", "arm_front"}, {"243x217", "black_body"},
    {"115x87", "black_head"},      {"276x241", "body"},      {"54x52", "eye"},
    {"264x254", "head"},           {"57x56", "join"},        {"215x269", "shoulder_back"},
    {"236x289", "shoulder_front"}, {"208x235", "stone"},     {"315x219", "waist"},
};
constexpr Part Snake[] = {
    {"46x64", "arm_l1"},       {"39x66", "arm_l2"},   {"48x45", "arm_r1"},  {"72x46", "arm_r2"},
    {"73x56", "body"},         {"77x89", "brest"},    {"131x140", "face1"}, {"131x140_2", "face2"},
    {"233x174", "hair"},       {"36x43", "hand_l"},   {"53x34", "hand_r"},  {"323x305", "snakebody1"},
    {"265x200", "snakebody1"}, {"222x151", "weapon"},
};
constexpr Part Bear[] = {
    {"117x153", "arm_l"}, {"98x78", "arm_r"},     {"447x409", "ax"},    {"122x144", "body"},
    {"71x81", "foot"},    {"84x73", "hand_l"},    {"52x66", "hand_r"},  {"180x162", "head"},
    {"56x86", "leg"},     {"109x76", "shoulder"}, {"138x108", "waist"},
};
constexpr Part Person[] = {
    {"85x83_2", "arm_l"},     {"85x145_2", "hand_l"}, {"45x64", "leg_l"},          {"45x72", "foot_l"},
    {"45x64_2", "leg_r"},     {"45x72_2", "foot_r"},  {"148x216", "body"},         {"234x222", "head"},
    {"85x83", "arm_r"},       {"85x145", "hand_r"},   {"378x218", "weapon", true}, {"194x218", "hair", true},
    {"273x226", "acc", true},
};

// What an enemy of a type is put together from.
struct Build {
    int8_t _Define::*type;
    std::span<const Part> parts;
    bool hasStand = true;
    // The pictures that stand before those in which it dissolves, -1 for none; the first seven may be a blow.
    int beforeFading = -1;
    // Needs a beforeFading of at least 7, because the blow takes the numbers 1 to 7 of the same
    // 256x256 pictures.
    bool strikes = false;
    bool hasCircle = false;
    bool hasLight = false;
};
constexpr Build Builds[] = {
    {&_Define::DEF_ENEMY_TYPE_NORMAL, Whole},
    {&_Define::DEF_ENEMY_TYPE_MEDIUM_ENEMY, Whole, true, 7, true, true, true},
    {&_Define::DEF_ENEMY_TYPE_DRAGON, Dragon, false, 20},
    {&_Define::DEF_ENEMY_TYPE_GOLEM, Golem, false, 7, true},
    {&_Define::DEF_ENEMY_TYPE_SNAKE, Snake, true, 6, false, false, true},
    {&_Define::DEF_ENEMY_TYPE_BEAR, Bear, true, 6, false, true, true},
    {&_Define::DEF_ENEMY_TYPE_MEDIUM_CHARA, Person, true, 7, true},
};

// What a big enemy's sections do besides.
using Deed = BattleEnemyLib::Deed;
// perform looks for a row with both the deed and the name. A null sound marks the section in which
// the blow lands: there the hits callback is called instead.
constexpr struct {
    Deed deed;
    const char* section;
    const char* sound;
} Sections[] = {
    {Deed::Entry, "entry_sound_normal", "LargeNormalEntry"},
    {Deed::Entry, "entry_sound_dragon1", "DragonFootStep"},
    {Deed::Entry, "entry_sound_dragon2", "DragonFootStep"},
    {Deed::Entry, "entry_sound_dragon3", "DragonCrow"},
    {Deed::Entry, "entry_sound_golem1", "GolemUnion"},
    {Deed::Entry, "entry_sound_golem2", "GolemStarting"},
    {Deed::Attack, "attack_simple_hit", nullptr},
    {Deed::Attack, "attack_simple_sound_normal", "DragonClaw"},
    {Deed::Attack, "attack_simple_sound_dragon", "DragonClaw"},
    {Deed::Attack, "attack_simple_sound_golem", "GolemPunch"},
    {Deed::Range, "attack_all_hit", nullptr},
    {Deed::Range, "attack_all_sound_normal", "BossStart"},
    {Deed::Range, "attack_all_sound_dragon", "DragonBreath"},
    {Deed::Range, "attack_all_sound_golem", "GolemRush"},
    {Deed::Down, "down_sound_normal", "DieOut"},
    {Deed::Down, "down_sound_dragon", "DragonDown"},
    {Deed::Down, "down_sound_golem", "GolemDown"},
    {Deed::Hurt, "damage_sound_normal", "DragonWince"},
    {Deed::Hurt, "damage_sound_dragon", "DragonWince"},
    {Deed::Hurt, "damage_sound_golem", "GolemWince"},
    {Deed::Strong, "attack_strong_hit", nullptr},
};

// The ground trembles in sections numbered from 1 to 16: four for each of the first four deeds.
bool isShake(Deed deed, const std::string& section)
{
    constexpr size_t Prefix = std::string_view("s_shake").size();
    if (!section.starts_with("s_shake") && !section.starts_with("b_shake")) return false;
    const int number = std::atoi(section.c_str() + Prefix);
    // 1 to 4 belong to Entry, 5 to 8 to Attack, 9 to 12 to Range, 13 to 16 to Down: for 6, (6 - 1)
    // / 4 is 1, which is Attack. Zero, also the result for a name without a number, is ruled out
    // first, since (0 - 1) / 4 is 0 too and would pass for Entry.
    return number > 0 && (number - 1) / 4 == static_cast<int>(deed) && deed <= Deed::Down;
}

}  // namespace

BattleEnemyLib::BattleEnemyLib(int motion_id, const std::vector<_BattleWeaponData>& party,
                               _BattleMotionFrameData sections, const BattlePaths& paths)
    : Animation(MotionLib::getSamPath(motion_id), 0, nullptr),
      m_pictures(paths.enemy),
      m_motion(motion_id),
      m_sections(std::move(sections))
{
    setListener(this);
    setVisible(false);
    setAnchor(1, 1);
    // What lies in it is measured in pixels.
    const float pixels = Director::get().contentScale();
    setScale(1 / pixels);

    auto addBar = [&](const std::string& picture, int z) {
        auto bar = Sprite::create(picture);
        bar->setAnchor(0, 0);
        return addChild(std::move(bar), z);
    };
    m_frame = addBar("Battle/Life/LifeBarFrame.png", Bars);
    m_red = addBar("Battle/Life/LifeBarRed.png", Bars);
    m_tribe = addBar(EnemyLib::getTribePath(1), Tribe);

    auto addEffect = [this](auto effect, int z) {
        // The enemy itself already has the scale 1 / pixels, so an effect keeps 1 or it would be
        // shrunk twice.
        effect->setScale(1);
        return addChild(std::move(effect), z);
    };
    for (size_t k = 0; k < party.size(); ++k) {
        auto* blow = addEffect(BattleEffectLib::create(BattleEffectLib::weapon(party[k].effect)), Blow);
        blow->setAnchor(0, 0);
        // Each member's blow begins 16 further along than the one before: with blows 200 wide they
        // start at -25, -9 and 7.
        blow->setPosition(blow->width() * -0.125f + 16 * static_cast<float>(k), 0);
        m_blows.push_back(blow);
    }
    // Over its body, so that all can be read, and its life too.
    constexpr Point Places[] = {
        {0.25f, 0.57f}, {0.75f, 0.57f}, {0.22f, 0.19f}, {0.5f, 0.38f}, {0.78f, 0.19f}};
    // There is one number for each place, and startDamageAnim picks it by the member, whose index
    // must therefore stay below five.
    for (Point place : Places) {
        auto* damage = addEffect(BattleEnemyDamageLib::create(), Number);
        damage->setPosition(Point{width() * place.x, height() * place.y} * pixels);
        m_damages.push_back(damage);
    }
    m_actSkill = addEffect(BattleCharaActSkillLib::create(), Blow);
    m_actSkill->setPosition(width(), height());
}

// At its feet, where no head of another one reaches.
void BattleEnemyLib::placeLife()
{
    const float pixels = Director::get().contentScale(), size = m_isBig ? 2 : 1;
    // Centred along the width: with an enemy 160 wide and a frame 60 wide, x is 50, or 20 on a big
    // one, where the frame is doubled.
    const Point frame{(width() - m_frame->width() * size) / 2, 13};
    for (Sprite* bar : {m_frame, m_red}) {
        bar->setScale(size * pixels);
        bar->setPosition(frame * pixels);
    }
    m_tribe->setScale(pixels);
    // The sign ends where the frame begins, and their middles are level: a sign of 20 by 20 beside
    // a frame 10 high at x 50 stands at 30, 8.
    m_tribe->setPosition(
        (frame - Point{m_tribe->width(), (m_tribe->height() - m_frame->height() * size) / 2}) * pixels);
}

std::vector<std::string> BattleEnemyLib::pictures(const _BattleEnemyData& enemy, const BattlePaths& paths)
{
    std::vector<std::string> all;
    // Goes by the same table as replace, so that what is loaded ahead is what is shown, given the
    // constructor's paths.
    for (const Build& build : Builds)
        if (enemy.type == define().*build.type)
            for (const Part& part : build.parts)
                all.push_back(fill(paths.enemy(enemy.img_id, enemy.type), part.part));
    return all;
}

void BattleEnemyLib::nextEnemy(const _BattleEnemyData& enemy)
{
    replace(enemy.img_id, enemy.attr_id, static_cast<int8_t>(enemy.type));
    updateLife(enemy.hp, enemy.hp_max);
    m_tribe->setTexture(EnemyLib::getTribePath(enemy.tribe_id));
    m_tribe->setVisible(true);
    // Has to be set before placeLife, which doubles the bar by it.
    m_isBig = enemy.type != define().DEF_ENEMY_TYPE_NORMAL;
    placeLife();
    setVisible(!m_isBig);
    if (!m_isBig) act(Pose::Wait);
}

void BattleEnemyLib::replace(uint32_t img_id, int8_t attr_id, int8_t type)
{
    const std::string motion = std::to_string(m_motion) + "_";
    auto put = [&](const char* place, const char* picture, int first = 1, int last = 1, int shift = 0) {
        MotionLib::putPictures(*this, {(motion + place).c_str(), picture, first, last, shift});
    };
    for (const Build& build : Builds) {
        if (type != define().*build.type) continue;
        // With an img_id of 0 the parts and the stand become the dot picture, so nothing of the
        // former enemy stays in them.
        const std::string picture = m_pictures(img_id, type);
        for (const auto& [place, part, isOptional] : build.parts)
            MotionLib::putPart(*this, motion + place + ".png", img_id ? fill(picture, part) : "All/Dot.png",
                               isOptional);
        if (build.hasStand)
            put("240x50", img_id ? fill("Battle/EnemyStand/%d.png", attr_id).c_str() : "All/Dot.png");
        put("100x130", "All/Anim/Gold/%d.png", 1, 19);
        if (build.strikes) put("256x256", "All/Anim/BigAttack/%d.png", 1, 7);
        // With 7 the range is 8 to 42, right behind the seven pictures of the blow; with 6 it is 7
        // to 41. Either way it holds 35 pictures.
        if (const int before = build.beforeFading; before >= 0)
            put("256x256", "All/Anim/DieOut/%d.png", before + 1, before + 35, before);
        if (build.hasCircle) put("500x500", "All/MagicCircle/MagicCircle.png");
        if (build.hasLight) put("1024x1024", "All/MagicCircle/MagicLight.png");
    }
}

void BattleEnemyLib::entryBigEnemy(Ended ended)
{
    setVisible(true);
    begin(Deed::Entry, "entry", std::move(ended));
}

void BattleEnemyLib::act(Pose pose, Ended ended, Ended hits)
{
    // The newest pose wins: one that still waits for its blows is forgotten, and its callbacks are
    // not called.
    m_struck = nullptr;
    // It doesn't feel a blow before it lands.
    if (m_blowsComing && (pose == Pose::Hurt || pose == Pose::Fallen)) {
        // Only the blows on their way now are waited for. With two of them and a third struck
        // afterwards, the pose begins as the second lands.
        m_blowsUntilStruck = m_blowsComing;
        m_struck = [=, this] { actNow(pose, ended, hits); };
        return;
    }
    actNow(pose, std::move(ended), std::move(hits));
}

void BattleEnemyLib::actNow(Pose pose, Ended ended, Ended hits)
{
    switch (pose) {
        case Pose::Attack:
            return begin(Deed::Attack, "attack_simple", std::move(ended), std::move(hits));
        case Pose::Strong:
            return begin(Deed::Strong, "attack_strong", std::move(ended), std::move(hits));
        case Pose::Range:
            return begin(Deed::Range, "attack_all", std::move(ended), std::move(hits));
        case Pose::Hurt:
            return begin(Deed::Hurt, "damage", std::move(ended));
        case Pose::Fallen:
            // A second Fallen does not start the fall again; it only replaces who is told at the
            // end.
            if (m_deed == Deed::Down) {
                m_ended = std::move(ended);
                return;
            }
            m_actSkill->finish();
            return begin(Deed::Down, "down", std::move(ended));
        case Pose::Stunned:
            // With None, animationEnded ignores this pose, and the callback of a deed that it
            // breaks off is not called.
            m_deed = Deed::None;
            return hold("damage");
        default:
            if (m_deed == Deed::None && isPlaying() && section() == "wait") return;
            m_deed = Deed::None;
            play("wait", true);
    }
}

void BattleEnemyLib::begin(Deed deed, const char* section, Ended ended, Ended hits)
{
    m_deed = deed;
    m_next = 0;
    m_ended = std::move(ended);
    m_hits = std::move(hits);
    play(section);
}

const std::vector<std::string>& BattleEnemyLib::sections() const
{
    static const std::vector<std::string> None, Blow{"attack_simple_hit"}, StrongBlow{"attack_strong_hit"},
        RangeBlow{"attack_all_hit"};
    if (m_deed == Deed::Strong) return StrongBlow;
    if (!m_isBig) return m_deed == Deed::Attack ? Blow : m_deed == Deed::Range ? RangeBlow : None;
    switch (m_deed) {
        case Deed::Entry:
            return m_sections.entry;
        case Deed::Attack:
            return m_sections.attack_simple;
        case Deed::Range:
            return m_sections.attack_all;
        case Deed::Down:
            return m_sections.down;
        case Deed::Hurt:
            return m_sections.damage;
        default:
            return None;
    }
}

void BattleEnemyLib::animationEnded(int, const std::string&)
{
    if (m_deed == Deed::None) return;
    // m_next moves on before perform, because a hits callback may begin another deed, which sets
    // it to 0. Names that perform refuses are skipped at once. A normal enemy's Attack goes
    // through attack_simple, then attack_simple_hit with its hits, then the end.
    for (const auto& names = sections(); m_next < names.size();)
        if (perform(names[m_next++])) return;
    // Deed and callbacks are cleared before the caller is told, so that it can start the next pose
    // from within; cleared afterwards, they would wipe out the new one.
    if (std::exchange(m_deed, Deed::None) == Deed::Down) stopAnim();
    m_hits = nullptr;
    if (const Ended ended = std::exchange(m_ended, nullptr)) ended();
}

bool BattleEnemyLib::perform(const std::string& name)
{
    if (isShake(m_deed, name)) {
        if (m_ground)
            m_ground->run(name[0] == 's' ? Base::makeShortShakeAction() : Base::makeLongShakeAction());
        play(name);
        return true;
    }
    for (const auto& [deed, section, sound] : Sections) {
        if (deed != m_deed || name != section) continue;
        play(name);
        // hits is copied before the call, as the callback may begin another deed and replace
        // m_hits while it runs.
        if (sound)
            Sound::playEffect(fill("SE/Battle/%s.wav", sound));
        else if (const Ended hits = m_hits)
            hits();
        return true;
    }
    if (name.find("_sound_") != name.npos) Missing::report("sound of the section " + name);
    return false;
}

void BattleEnemyLib::strike(int member, int32_t damage, BattleLib::DamageType type, Point place)
{
    constexpr float UntilItLands = 0.3f, Quick = 0.05f, Slow = 0.2f;
    constexpr Point Away{5, 0};
    constexpr Color Flush{255, 140, 120}, Usual{255, 255, 255};
    // The member must have a weapon in the constructor's party. Blow and number start at once,
    // while the enemy feels it only after UntilItLands.
    m_blows[member]->start();
    startDamageAnim(member, damage, type);
    // Both are taken back in feel, which runs from the sequence below. If that were stopped before
    // the call, Hurt and Fallen would wait on and updateLife would show too much life.
    ++m_blowsComing;
    m_coming += damage;
    // After 0.3 the enemy flushes and moves 5 aside within 0.05, then returns in 0.2. Both moves
    // aim at the given place and not at the present position, so overlapping blows don't push it
    // further and further away.
    run(Actions::sequence(
        {Actions::delay(UntilItLands), Actions::call([this, damage](Node*) { feel(damage); }),
         Actions::together({Actions::tintTo(Quick, Flush), Actions::moveTo(Quick, place + Away)}),
         Actions::together({Actions::tintTo(Slow, Usual), Actions::moveTo(Slow, place)})}));
}

void BattleEnemyLib::feel(int32_t damage)
{
    --m_blowsComing;
    m_coming -= damage;
    // Reaches 0 at the last blow that act counted. With no pose waiting it runs on below 0, and
    // for a dropped one m_struck is empty.
    if (--m_blowsUntilStruck) return;
    if (const auto struck = std::exchange(m_struck, nullptr)) struck();
}

void BattleEnemyLib::stopAnim()
{
    setVisible(false);
    pause();
}

Point BattleEnemyLib::getBigPosition() const
{
    return {getForwardPosX(), Director::get().winSize().height / 2 - 16};
}

float BattleEnemyLib::getForwardPosX() const
{
    // On a screen 480 wide with an enemy 120 wide this gives 400, and getBackPosX gives 420, so
    // forward is 20 nearer to the left.
    return Director::get().winSize().width - width() / 1.5f;
}

float BattleEnemyLib::getBackPosX() const
{
    return Director::get().winSize().width - width() / 2;
}

void BattleEnemyLib::updateLife(int32_t hp, int32_t hp_max)
{
    // hp already lacks the damage of blows on their way, so it is added back: 70 with a blow of 30
    // coming shows as 100. feel only lowers the sum; the bar changes with the next call here.
    hp += m_coming;
    const bool isSeen = hp > 0 && m_deed != Deed::Entry;
    for (Node* sign : {m_frame, m_red, m_tribe}) sign->setVisible(isSeen);
    if (!isSeen) return;
    const Size size = m_red->texture()->points();
    m_red->setPiece({0, 0, size.width * Base::getBarRatio(static_cast<float>(hp), static_cast<float>(hp_max)),
                     size.height});
}

void BattleEnemyLib::startActSkillAnim(int32_t type, int8_t attribute, Ended ended)
{
    m_actSkill->start(type, attribute, std::move(ended));
}

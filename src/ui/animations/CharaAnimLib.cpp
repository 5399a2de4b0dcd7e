/*
 * Builds a moving character by putting pictures of its body, weapon and effects into the places of
 * a motion's animation. The constructor sets up the node once and leaves the rest to replaceAnim,
 * which can be called again to change motion, character, weapon or effect on the same animation.
 * Where the pictures come from is up to the three path functions in Pictures.
 */
#include "ui/animations/CharaAnimLib.h"

#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/Particles.h"
#include "records/battle/MotionLib.h"
#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"
#include "ui/animations/MotionAnim.h"

namespace {

// The weapon that gets a stream of stars.
constexpr uint32_t StarryWeapon = 100060;

// Pictures of the animation, named by its number and their size, and the parts that fill them.
constexpr struct {
    const char* place;
    const char* part;
    bool isOptional = false;
} Parts[] = {
    {"%d_85x83.png", "arm_l"},     {"%d_85x145.png", "hand_l"},      {"%d_45x64.png", "leg_l"},
    {"%d_45x72.png", "foot_l"},    {"%d_45x64_2.png", "leg_r"},      {"%d_45x72_2.png", "foot_r"},
    {"%d_148x216.png", "body"},    {"%d_234x222.png", "head"},       {"%d_85x83_2.png", "arm_r"},
    {"%d_85x145_2.png", "hand_r"}, {"%d_194x218.png", "hair", true}, {"%d_273x226.png", "acc", true},
};
// Filled in this order with the effect's pictures 1 to 3.
constexpr const char* EffectPlaces[] = {"%d_240x200.png", "%d_240x200_2.png", "%d_240x200_3.png"};

RefPtr<Node> makeStars(Size stage)
{
    ParticleSettings stars;
    stars.gravity = {0, 66.74f};
    // On a stage of 400 by 600 the stars start around x = 400, y = 100, up to 64 to either side
    // and 8 up or down.
    stars.place = {stage.width, (stage.height - stage.width) / 2};
    stars.placeVariance = {64, 8};
    stars.life = {2, 1};
    stars.startSize = {20, 5};
    stars.endSize = {10, 5};
    stars.startSpin = {0, 180};
    stars.endSpin = {540, 180};
    stars.startColor = White;
    // The same white with no alpha, so the stars fade out instead of vanishing at once.
    stars.endColor = {255, 255, 255, 0};
    return Particles::create("All/Icon/Star.png", stars);
}

}  // namespace

const CharaAnimLib::Pictures CharaAnimLib::Downloaded{CharaLib::getMiniFullPath, WeaponLib::getWeaponAllPath,
                                                      WeaponLib::getEffectFullPath};

CharaAnimLib::CharaAnimLib(uint8_t motion_id, uint32_t chara_id, uint32_t weapon_id, int32_t effect, int tag,
                           AnimationListener* listener, float scale, const Pictures& pictures)
    : m_pictures(pictures), m_scale(scale)
{
    setHonoursAnchor(true);
    setAnchor(0.5f, 0.5f);
    setTag(tag);
    m_animation = addChild(Animation::create(MotionLib::getSamPath(motion_id), tag, listener));
    m_animation->setAnchor(1, 1);
    // The wanted scale over the content scale: 1 at a content scale of 2 gives 0.5.
    m_animation->setScale(scale / Director::get().contentScale());
    replaceAnim(motion_id, chara_id, weapon_id, effect);
}

void CharaAnimLib::replaceAnim(uint8_t motion_id, uint32_t chara_id, uint32_t weapon_id, int32_t effect)
{
    m_animation->load(MotionLib::getSamPath(motion_id));
    // Has to follow the load, as another motion may have another size; the position in turn needs
    // the new size.
    setContentSize(m_animation->contentSize() * m_scale);
    m_animation->setPosition(contentSize().middle());

    // Both are still patterns: the name of the part goes into the first, the number of the picture
    // into the second.
    std::string parts = m_pictures.parts(chara_id), effects = m_pictures.effects(effect);
    for (auto& [place, part, isOptional] : Parts)
        MotionLib::putPart(*m_animation, fill(place, motion_id), fill(parts, part), isOptional);
    for (int i = 0; i < 3; ++i)
        MotionLib::putPart(*m_animation, fill(EffectPlaces[i], motion_id), fill(effects, i + 1), true);
    MotionLib::putPart(*m_animation, fill("%d_378x218.png", motion_id),
                       weapon_id == NoWeapon ? "All/Dot.png" : m_pictures.weapon(weapon_id));

    // Takes away the stars of an earlier weapon; without this they would stay after a change, or
    // double when the same weapon is set again.
    m_animation->removeAllChildren();
    if (weapon_id == StarryWeapon) m_animation->addChild(makeStars(m_animation->contentSize()));
}

/*
 * Builds the cut-in in one of two ways and starts its animations together. If the large picture is
 * found, one animation shows picture and name; otherwise the member's body parts go into a back
 * animation and the name into a front one. Either way m_animations holds what start() plays, and a
 * single animation reports its end, through animationEnded(), to the callback given at
 * construction. makeActCutinAnim() stands apart and hands a finished animation to its caller.
 */
#include "battle/stage/BattleActCutinLib.h"

#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ScrollView.h"
#include "records/battle/SkillLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

constexpr const char* BustUp = "Battle/Skill/ActCutin2/ActCutin2.sam";

}  // namespace

BattleActCutinLib::BattleActCutinLib(uint32_t chara_id, uint32_t act_skill_id, std::function<void()> ended,
                                     const BattlePaths& paths)
    : m_ended(std::move(ended))
{
    const std::string picture = paths.bustUp(chara_id), name = paths.skillName(act_skill_id);
    if (Files::find(picture).empty())
        buildBody(paths.chara.parts(chara_id), name);
    else
        buildBustUp(picture, name);
}

std::vector<std::string> BattleActCutinLib::pictures(const _BattleCharaData& member, const BattlePaths& paths)
{
    return {BustUp, paths.bustUp(member.chara_id), paths.skillName(member.act_skill_id)};
}

void BattleActCutinLib::buildBustUp(const std::string& picture, const std::string& name)
{
    auto animation = MotionLib::makeAnim(BustUp, 0, this);
    MotionLib::putPictures(*animation, {"ActCutin2_480x320", "All/Anim/ShootingStar/%d.png", 1, 24});
    MotionLib::putPictures(*animation, {"ActCutin2_631x155", "All/Anim/Zukyuuuun.png"});
    MotionLib::putPictures(*animation, {"ActCutin2_634x160", "All/Anim/NameFrame.png"});
    MotionLib::putPart(*animation, "ActCutin2_524x683.png", picture);
    MotionLib::putPart(*animation, "ActCutin2_462x72.png", name);
    // The node's size has to be set first, since the next line centres the animation in it.
    setContentSize(animation->contentSize());
    m_animations = {placeMiddle(*this, std::move(animation), contentSize().middle())};
}

void BattleActCutinLib::buildBody(const std::string& parts, const std::string& name)
{
    // Each place names a picture of the animation: 85x83_2 becomes ActCutinBack_85x83_2.png and
    // receives arm_r. Hair and acc are marked optional, the other six are not.
    constexpr struct {
        const char* place;
        const char* part;
        bool isOptional = false;
    } Parts[] = {
        {"85x83", "arm_l"},   {"85x145", "hand_l"},   {"148x216", "body"},       {"234x222", "head"},
        {"85x83_2", "arm_r"}, {"85x145_2", "hand_r"}, {"194x218", "hair", true}, {"273x226", "acc", true},
    };
    auto back = MotionLib::makeAnim("Battle/Skill/ActCutinBack/ActCutinBack.sam", 0, this);
    for (const auto& [place, part, isOptional] : Parts)
        MotionLib::putPart(*back, fill("ActCutinBack_%s.png", place), fill(parts, part), isOptional);
    // Kept before back is moved away, as the window below needs it.
    const Size size = back->contentSize();
    back->setPosition(size.middle());
    // No listener is given here: back alone reports the end, so m_ended is not called once for
    // each animation.
    auto front = MotionLib::makeAnim("Battle/Skill/ActCutinFront/ActCutinFront.sam");
    MotionLib::putPictures(*front, {"ActCutinFront_631x155", "All/Anim/Zukyuuuun.png"});
    MotionLib::putPictures(*front, {"ActCutinFront_634x160", "All/Anim/NameFrame.png"});
    MotionLib::putPart(*front, "ActCutinFront_462x72.png", name);
    setContentSize(front->contentSize());

    // The plain pointers are taken before the moves below empty back and front; the node tree
    // keeps the animations alive.
    m_animations = {back.get(), front.get()};
    // The body does not look out of its window.
    auto content = Node::create();
    content->setContentSize(size);
    content->addChild(std::move(back));
    addChild(ScrollView::create(size, std::move(content)))->setScrollEnabled(false);
    placeMiddle(*this, std::move(front), contentSize().middle());
}

void BattleActCutinLib::start()
{
    for (Animation* animation : m_animations) animation->play("start");
}

void BattleActCutinLib::animationEnded(int, const std::string&)
{
    // An empty callback is allowed and means that nobody is told.
    if (m_ended) m_ended();
}

RefPtr<Animation> SkillLib::makeActCutinAnim(uint32_t chara_id, uint32_t act_skill_id, int id,
                                             AnimationListener* listener)
{
    auto film = MotionLib::makeAnim("Battle/Skill/ActCutin/ActCutin.sam", id, listener);
    MotionLib::putPart(*film, "ActCutin_462x72.png", getActNamePath(act_skill_id));
    MotionLib::putPart(*film, "ActCutin_400x292.png", CharaLib::getCutinFullPath(chara_id));
    return film;
}

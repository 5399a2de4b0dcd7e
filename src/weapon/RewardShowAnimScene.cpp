/*
 * Plays the forging animation section by section and then shows the weapon that came out. m_step
 * is the current row of Steps: begin() sets the first, animationEnded() moves on when a section is
 * over, and a tap jumps ahead. After the mixing the path forks into a normal and a great result,
 * and both end in a repeating section with the weapon's window over it. From there a tap calls
 * leave(), which shows a notice if there is one to give and then lets goOn() start the next action
 * of the work.
 */
#include "weapon/RewardShowAnimScene.h"

#include <utility>

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "records/home/PresentBoxLib.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/StatusPanel.h"
#include "ui/TapSign.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"

namespace {

constexpr const char *Appears = "SE/All/AnimThumAppear.wav", *Changes = "SE/All/AnimThumChange.wav",
                     *Moves = "SE/All/AnimThumMove.wav";

// The animation's sections. Each leads to the next but for the mixing, after which the great results part
// from the others. A sound with a material is left out when there are fewer.
constexpr struct {
    const char* section;
    const char* sound = nullptr;
    // The least number of materials for which the sound is played. The section itself runs in any
    // case.
    int material = 1;
    bool hasJingle = false;
} Steps[] = {
    {"start", "Voice/WeaponCreate/Start.wav"},
    {"sound_apper_one", Appears},
    {"sound_apper_two", Appears, 2},
    {"sound_apper_three", Appears, 3},
    {"sound_apper_four", Appears, 4},
    {"sound_change_one", Changes},
    {"sound_change_two", Changes, 2},
    {"sound_change_three", Changes, 3},
    {"sound_change_four", Changes, 4},
    {"sound_move_one", Moves},
    {"sound_move_two", Moves, 2},
    {"sound_move_three", Moves, 3},
    {"sound_move_four", Moves, 4},
    {"sound_mix", "SE/WeaponCreate/Mix.wav"},
    {"normal_result", "Voice/WeaponCreate/NormalResult.wav", 1, true},
    {"normal_result_repeat"},
    {"flag_R"},
    {"flag2_R", "Voice/WeaponCreate/Flag2.wav"},
    {"flag3_R"},
    {"special_result", "Voice/WeaponCreate/GreatResult.wav", 1, true},
    {"special_result_repeat"},
};
// These are row numbers of Steps and have to move with it. After Mix at 13 the names count on to
// Flag at 16, HeldFlag at 17 and LastFlag at 18; special_result at 19 has no name here, so
// SpecialRepeat is 18 + 2 = 20.
enum Step {
    None = -1,
    Start = 0,
    Mix = 13,
    NormalResult,
    NormalRepeat,
    Flag,
    // Stands still until the player taps.
    HeldFlag,
    LastFlag,
    SpecialRepeat = LastFlag + 2,
};
// Below the weapon's window.
constexpr float SignY = 17;
// Stops the build when a row is added or removed without the enum, but does not notice two rows
// that change places.
static_assert(std::size(Steps) == SpecialRepeat + 1);

// True for the two closing sections. They repeat, show the tap sign and the window, and a tap on
// them leaves.
bool showsWeapon(int step)
{
    return step == NormalRepeat || step == SpecialRepeat;
}

}  // namespace

// Describes an existing weapon as if it were its own recipe: it goes in as the first ingredient
// and comes out again with its own strengths and skill.
ForgeWork ForgeWork::on(const _WeaponData& weapon)
{
    const auto id = static_cast<int32_t>(weapon.weapon_id);
    return {.recipe = {.weapon_id = weapon.weapon_id,
                       .name = weapon.name,
                       .attr_id = weapon.attr_id,
                       .rare_id = weapon.rare_id,
                       .hp = weapon.hp,
                       .at = weapon.at,
                       .material_id = {id},
                       .material_rare = {static_cast<int32_t>(weapon.rare_id)}},
            .result = {.create_weapon_id = id,
                       .weapon_skill_id = weapon.weapon_skill_id,
                       .weapon_skill_rate = weapon.weapon_skill_rate,
                       .weapon_skill_value = weapon.weapon_skill_value,
                       .battle_detail = weapon.battle_detail},
            .ingredients = WeaponLib::Ingredients::Weapons};
}

bool ForgeWork::keepGifts(const Dictionary& reply)
{
    // Without gifts there is nothing to write, which counts as success. Otherwise the answer is
    // that of the writing.
    return reply.number("present_flg") == 0 || PresentBoxLib::writeData(reply.dictionary("user_present"));
}

void RewardShowAnimScene::show(ForgeWork work)
{
    Director::get().replaceAll(Scene::with(make<RewardShowAnimScene>(std::move(work))));
}

RewardShowAnimScene::RewardShowAnimScene(ForgeWork work) : m_work(std::move(work)), m_step(None)
{
    Sound::stopBGM();
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    auto kettle = WeaponLib::makeAnim(1, this);
    // Done before the first section plays, so the kettle starts with the pictures of this work.
    WeaponLib::changeImageParts(*kettle, m_work.recipe, m_work.ingredients);
    kettle->setPosition(contentSize().middle());
    m_kettle = addChild(std::move(kettle));
    m_sign = addTapSign(*this, SignY);
    once(&RewardShowAnimScene::begin, 0.25f);
}

void RewardShowAnimScene::begin()
{
    // A tap in the first quarter of a second may already have set a later step, and the start must
    // not pull the animation back.
    if (m_step == None) play(Start);
}

void RewardShowAnimScene::play(int step)
{
    // Set before the section starts, because animationEnded() compares the name it gets with this
    // step's section.
    m_step = step;
    playSounds(step);
    m_sign->setVisible(step == HeldFlag || showsWeapon(step));
    // The held section is not played, so it is the tap in touchBegan() that leads on from here.
    if (step == HeldFlag) return m_kettle->hold(Steps[step].section);
    // The second argument makes the closing sections repeat; the others run once and lead on
    // through animationEnded().
    m_kettle->play(Steps[step].section, showsWeapon(step));
    if (showsWeapon(step)) showWeapon();
}

void RewardShowAnimScene::playSounds(int step)
{
    const auto& [section, sound, material, hasJingle] = Steps[step];
    if (hasJingle) Sound::playBGM("Jingle/All/Get.m4a", false);
    // With two materials, the rows that ask for 3 or 4 stay silent. The effect's number is kept so
    // that a tap can cut the sound short.
    if (sound && material <= WeaponLib::getWeaponCreateMaterialTypes(m_work.recipe))
        m_effects.push_back(Sound::playEffect(sound));
}

void RewardShowAnimScene::animationEnded(int, const std::string& section)
{
    // Nothing follows before the start or after a closing section. The comparison of names drops
    // the late end of a section that a tap has already left, which would otherwise push the new
    // one forward.
    if (m_step == None || showsWeapon(m_step) || section != Steps[m_step].section) return;
    // Apart from the mixing, the next row is the right one: 14 leads to 15, 16 to 17, and 18
    // through 19 to 20.
    if (m_step != Mix) return play(m_step + 1);
    if (m_work.endsWithMix) return leave();
    play(m_work.result.great_flg ? Flag : NormalResult);
}

void RewardShowAnimScene::touchBegan(const Touch&)
{
    // Comes first, so that it silences the old sounds and not those started further down.
    stopEffects();
    if (m_work.endsWithMix || showsWeapon(m_step)) {
        click();
        return leave();
    }
    if (m_step == HeldFlag) return play(LastFlag);
    // HeldFlag and SpecialRepeat are dealt with above, so this covers 16, 18 and 19, which run to
    // their end whatever the player taps.
    if (m_step >= Flag) return;
    // A great result can be skipped to its first flag but no further, so its reveal is still seen.
    if (m_work.result.great_flg) {
        click();
        return play(Flag);
    }
    Sound::playEffect("SE/All/ContentSelect.wav");
    // The section of the normal result is jumped over, but its voice and jingle belong to that row
    // and have to be played here; NormalRepeat has no sound.
    playSounds(NormalResult);
    play(NormalRepeat);
}

void RewardShowAnimScene::click()
{
    if (!m_work.isQuiet) Sound::playEffect("SE/All/ContentSelect.wav");
}

void RewardShowAnimScene::stopEffects()
{
    // The list is emptied while it is read, so no effect is stopped a second time by the next tap.
    for (int effect : std::exchange(m_effects, {})) Sound::stopEffect(effect);
}

void RewardShowAnimScene::showWeapon()
{
    constexpr float Edge = 5, LineHeight = 14;
    const auto& [recipe, result] = std::tie(m_work.recipe, m_work.result);
    auto frame = Sprite::create("Powerup/Frame.png");
    auto head = Sprite::create("All/Result/Head.png");
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownWide);

    auto thumbnail = WeaponLib::makeThum(recipe);
    const float textX = Edge + thumbnail->width() + 6;
    float y = window->height() - Edge - thumbnail->height();
    placeCorner(*window, std::move(thumbnail), {Edge, y});
    // The name takes the first line. The strengths share the second, and the skill hangs 16 below
    // that.
    y = window->height() - 2 - LineHeight;
    placeCorner(*window, makeText(recipe.name, 11, Black), {textX, y});
    y -= LineHeight;
    float x = textX;
    // Type 1 is the attack and type 2 the hit points. The second number begins 14 after the end of
    // the first: if that is 40 wide, it starts at textX + 54.
    for (const auto& [type, value] : {std::pair<int8_t, int32_t>(1, recipe.at), {2, recipe.hp}}) {
        auto number = withStrengthLabel(type, NumberLib::makeSmallNum(value));
        x += placeCorner(*window, std::move(number), {x, y})->width() + 14;
    }
    // Name, picture and strengths come from the recipe but the skill comes from the result, so a
    // weapon with just the fields for the skill is put together for the layout.
    const _WeaponData weapon{.weapon_id = static_cast<uint32_t>(result.create_weapon_id),
                             .weapon_skill_id = result.weapon_skill_id,
                             .weapon_skill_rate = result.weapon_skill_rate,
                             .weapon_skill_value = result.weapon_skill_value,
                             .battle_detail = result.battle_detail};
    placeCorner(*window, WeaponLib::layoutWeaponSkillDetail(weapon, WeaponLib::NormalSkill), {textX, y - 16});

    placeMiddle(*frame, std::move(window), {frame->width() / 2, frame->height() / 2});
    // Centred on the frame's upper edge, so half of the heading stands out above it.
    placeMiddle(*frame, std::move(head), {frame->width() / 2, frame->height()});
    const Point middle{width() / 2, frame->height() / 2};
    placeMiddle(*this, std::move(frame), middle)->setZ(4);
}

void RewardShowAnimScene::leave()
{
    // Switched off first, since another tap while the notice is open would leave a second time.
    setTouchEnabled(false);
    m_kettle->pause();
    // Brings back the music that the constructor stopped, and takes over from the jingle if that
    // was started.
    Sound::playBGM("BGM/All/Main.m4a", true);
    if (!m_work.isGiven) return goOn();
    // The next action waits until the notice is closed; without a notice it follows at once.
    showPopup(*this, {.lines = {{m_work.notice, 12}}, .closed = [this](Popup&) { goOn(); }});
}

void RewardShowAnimScene::goOn()
{
    // There is no reply to hand on at this point, so the action gets the empty dictionary.
    m_work.next.act(*this, Dictionary::none());
}

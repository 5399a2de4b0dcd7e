/*
 * Shows the prizes of a draw one by one, leaving characters to DrawShow and making the pictures
 * and cards of the other prizes itself. The list handed to DrawShow and m_prizes have the same
 * order, so one index serves both, and a chara_id of 0 marks a prize that is no character. At the
 * end the box is asked for anew, since the copy held here is from before the draw.
 */
#include "gacha/box/EventGachaAnimScene.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "gacha/box/EventGachaScene.h"
#include "records/things/WeaponLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/WaitSceneChange.h"

namespace {

std::vector<DrawShow::Drawn> toDrawn(const Box& box, const std::vector<EventGachaResultData>& prizes)
{
    // The family names the member and define() gives its value: DEF_RARE_R for extra events,
    // DEF_RARE_SR for towers. A prize without a chara_id gets no flag, however rare it is.
    const int8_t announced = define().*box.family->announced;
    std::vector<DrawShow::Drawn> drawn;
    for (const EventGachaResultData& prize : prizes) {
        const _CharaData& chara = prize.user_chara.chara;
        drawn.push_back({.chara = chara,
                         .rarity = prize.rare_id,
                         .hasFlag = chara.chara_id && prize.rare_id >= announced,
                         .isNew = prize.new_flg != 0});
    }
    return drawn;
}

RefPtr<Animation> makeWeapon(uint32_t weapon_id)
{
    auto weapon = MotionLib::makeAnim("Event/Extra/BoxGacha2/BoxGacha2.sam");
    weapon->replacePicture("BoxGacha2_378x218.png", WeaponLib::getWeaponAllPath(weapon_id));
    return weapon;
}

// The count stands at the right of seven places, behind a cross. Without one there is no plate for it.
RefPtr<Animation> makeThing(const std::string& picture, int32_t count)
{
    constexpr int Places = 7;
    constexpr const char* Nothing = "All/Dot.png";
    auto thing = MotionLib::makeAnim("Event/Extra/BoxGacha/BoxGacha.sam");
    thing->replacePicture("BoxGacha_114x118.png", picture);
    const std::string digits = count > 0 ? toText(int64_t{count}) : "";
    if (digits.empty()) thing->replacePicture("BoxGacha_190x89.png", Nothing);
    // A count of 42 has two digits, so first is 6: places 6 and 7 show 4 and 2, place 5 the cross,
    // and 1 to 4 the dot. Without digits first is 8, beyond the last place, and all seven show the
    // dot.
    const int first = Places + 1 - static_cast<int>(digits.size());
    for (int place = 1; place <= Places; ++place) {
        const bool hasCross = place == first - 1 && !digits.empty();
        thing->replacePicture(MotionLib::placeName("BoxGacha_58x84", place),
                              place >= first ? fill("All/Number/One/GoldBig/%s.png",
                                                    digits.substr(static_cast<size_t>(place - first), 1))
                              : hasCross     ? "All/Number/One/GoldBig/Cross.png"
                                             : Nothing);
    }
    return thing;
}

}  // namespace

// The base is built first, so toDrawn reads the prizes before they are moved into m_prizes.
EventGachaAnimScene::EventGachaAnimScene(const Box& box, std::vector<EventGachaResultData> prizes)
    : DrawShow(toDrawn(box, prizes)), m_box(box), m_prizes(std::move(prizes))
{
}

// Only of currencies it is told how much there is.
void EventGachaAnimScene::reveal(size_t index)
{
    const EventGachaResultData& prize = m_prizes[index];
    if (drawn(index).chara.chara_id) return;
    const int32_t count = RewardLib::currencyThumPath(prize.kind).empty() ? 0 : prize.num;
    auto shown = prize.kind == define().DEF_REWARD_KIND_WEAPON
                     ? makeWeapon(prize.pri_id)
                     : makeThing(RewardLib::thumPath(prize.kind, prize.pri_id), count);
    m_prize = placeMiddle(*this, std::move(shown), place());
    m_prize->play("start");
}

void EventGachaAnimScene::hide()
{
    // A character leaves m_prize null, so there may be nothing to take away.
    if (m_prize) removeChild(m_prize);
    m_prize = nullptr;
}

Block EventGachaAnimScene::makeCard(size_t index)
{
    if (drawn(index).chara.chara_id) return DrawShow::makeCard(index);
    const EventGachaResultData& prize = m_prizes[index];
    auto card = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownMediumChara);
    float x = 3;
    if (auto thumbnail = RewardLib::makeRewardThum(prize)) {
        thumbnail->setScale(0.7f);
        // The size is read after the scaling and before the move, which empties thumbnail. If it
        // is 40 wide, its middle is at 23 and the name begins at 47; without a thumbnail the name
        // begins at 3.
        const Size size = thumbnail->drawnSize();
        placeMiddle(*card, std::move(thumbnail), {x + size.width / 2, card->height() / 2});
        x += size.width + 4;
    }
    auto name =
        makeText(prize.name, 10, Black, {card->width() - x - 4, card->height()}, Align::Left, AlignY::Center);
    placeCorner(*card, std::move(name), {x, 0});
    return card;
}

void EventGachaAnimScene::next()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Sound::playBGM("BGM/All/Main.m4a", true);
    WaitSceneChange::change(*this, EventGachaScene::open(m_box));
}

/*
 * Lays out the chips of a map as buttons with roads between them, and moves a walker over them. A
 * tap either picks the stage under the walker, walks to a neighbouring chip, or reports through
 * the callbacks that the way is barred. All of this rests on indices into m_chips: an index gives
 * the place on the board, the neighbours and the player's state on the chip. The chip last walked
 * to is stored by map, and the walker starts there if it still can.
 */
#include "quest/CharaStoryBoard.h"

#include <algorithm>

#include "core/Sound.h"
#include "engine/nodes/Action.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

using Chip = _CharaStoryMapChipData;

// The chips of one row. The next row lies above it.
constexpr size_t RowLength = 30;

// What roads there are, and how many chips on they lead.
constexpr struct {
    // A pointer to one of the chip's flags, so that one loop can test all four roads.
    bool Chip::*road;
    int step;
} Ways[] = {
    {&Chip::left, -1}, {&Chip::right, 1}, {&Chip::up, int{RowLength}}, {&Chip::down, -int{RowLength}}};

std::string pictureOf(int32_t type, bool isCleared)
{
    // A cleared treasure keeps the normal ground, because its mark already tells the two apart by
    // an open or a closed chest.
    if (type == Chip::Start) return "CharaStory/Map/Start.png";
    return isCleared && type != Chip::Treasure ? "CharaStory/Map/Clear.png" : "CharaStory/Map/Normal.png";
}

RefPtr<Node> makeMark(int32_t type, bool isCleared)
{
    // This leans on the numeric order of the types: those up to Stage carry no mark. A key
    // disappears once its stage is cleared, while the marks of bosses and surprises stay. The
    // caller has to expect null.
    if (type <= Chip::Stage || (type == Chip::KeyStage && isCleared)) return nullptr;
    if (type == Chip::Treasure) {
        auto chest =
            Sprite::create(isCleared ? "All/Reward/Treasure/Open3.png" : "All/Reward/Treasure/Close3.png");
        chest->setScale(0.8f);
        return chest;
    }
    auto mark = MotionLib::makeAnim("CharaStory/Map/CharaStory/CharaStory.sam");
    mark->play(type == Chip::SurpriseStage ? "surprised"
               : type == Chip::FirstBoss   ? "boss1"
               : type == Chip::SecondBoss  ? "boss2"
                                           : "key",
               true);
    return mark;
}

}  // namespace

_UserConditionsData CharaStoryMap::stateOf(size_t chip) const
{
    if (chip < conditions.size()) return conditions[chip];
    _UserConditionsData nothing;
    nothing.conditions.fill(-1);
    return nothing;
}

CharaStoryBoard::CharaStoryBoard(const CharaStoryMap& map, Answers answers)
    : m_map(map), m_chips(CharaStoryMapLib::mapChipAnalysys(map.data.map_chip)), m_answers(std::move(answers))
{
    // The size of a chip must be known before the loop, since places and roads are worked out from
    // it.
    m_chipSize = Sprite::create("CharaStory/Map/Normal.png")->contentSize();
    Menu* menu = addChild(Menu::create(), 1);
    Size size;
    for (size_t i = 0; i < m_chips.size(); ++i) {
        if (m_chips[i].type == Chip::None) continue;
        if (m_chips[i].type == Chip::Start) m_start = i;
        addRoads(i);
        menu->addChild(makeChip(i));
        const Point place = placeOf(i);
        // The board grows to the farthest right and upper edge of its chips, so empty rows and
        // columns beyond them add nothing.
        size = {std::max(size.width, place.x + m_chipSize.width),
                std::max(size.height, place.y + m_chipSize.height)};
    }
    setContentSize(size);

    const int32_t stored = CharaStoryMapLib::readSelectMapChipData(map.data.map_id);
    // The bounds are tested before the chip is read, because the stored number may be negative or
    // too large for this map. This has to follow the loop: canStandOn counts the start as free and
    // so needs m_start.
    const bool isOnMap = stored >= 0 && stored < std::ssize(m_chips) && m_chips[stored].type != Chip::None;
    m_here = isOnMap && canStandOn(stored) ? stored : m_start;
    m_walker = addChild(
        CharaAnimLib::create(1, map.data.main_chara_id, map.data.main_weapon_img_id, 0, NoTag, nullptr, 0.4f),
        3);
    m_walker->setPosition(standingAt(m_here));
    arrive();
}

Point CharaStoryBoard::placeOf(size_t index) const
{
    // Columns lie two chip widths apart, which leaves a gap of one width for the road; rows lie
    // one height apart. Chip 32 is in column 2 of row 1, so it starts 4 widths to the right and 1
    // height up.
    return {static_cast<float>(index % RowLength) * 2 * m_chipSize.width,
            static_cast<float>(index / RowLength) * m_chipSize.height};
}

Point CharaStoryBoard::standingAt(size_t index) const
{
    return placeOf(index) + m_chipSize.middle() + Point{0, 16};
}

RefPtr<MenuItem> CharaStoryBoard::makeChip(size_t index)
{
    const int32_t type = m_chips[index].type;
    auto picture = Sprite::create(pictureOf(type, isCleared(index)));
    if (auto mark = makeMark(type, isCleared(index)))
        placeMiddle(*picture, std::move(mark),
                    m_chipSize.middle() + (type == Chip::Treasure ? Point{6, 0} : Point{0, 10}));
    auto chip = MenuItem::create(std::move(picture), nullptr, bind(this, [this, index] { tap(index); }));
    chip->setPosition(placeOf(index) + m_chipSize.middle());
    return chip;
}

void CharaStoryBoard::addRoads(size_t index)
{
    const Chip& chip = m_chips[index];
    const Point place = placeOf(index);
    const auto [width, height] = m_chipSize;
    const auto addRoad = [this](const std::string& name, Size most, Point middle, Point outwards) {
        auto road = Sprite::create("CharaStory/Map/" + name);
        road->setPiece({0, 0, std::min(most.width, road->width()), std::min(most.height, road->height())});
        // The point passed in is the road's near end; half its length outwards gives its middle.
        // Each chip draws its own part of a road: with chips 60 wide, the right road runs from 56
        // to 90, and the left road of the next chip, which starts at 120, from 124 back to 90.
        const Point half{outwards.x * road->width() / 2, outwards.y * road->height() / 2};
        placeMiddle(*this, std::move(road), middle + half);
    };
    const float level = place.y + height / 4 + 2;
    if (chip.left) addRoad("RoadHorizontal.png", {34, height}, {place.x + 4, level}, {-1, 0});
    if (chip.right) addRoad("RoadHorizontal.png", {34, height}, {place.x + width - 4, level}, {1, 0});
    const Size upright{width, 17.75f};
    if (chip.up) addRoad("RordVertical.png", upright, {place.x + width / 2, place.y + height / 2}, {0, 1});
    if (chip.down) addRoad("RordVertical.png", upright, {place.x + width / 2, place.y + 2}, {0, -1});
}

std::vector<size_t> CharaStoryBoard::neighbours(size_t index) const
{
    std::vector<size_t> all;
    // A step below 0 wraps round to a huge number and fails the test against the size, so chip 5
    // has no neighbour below it. The end of a row is not tested: the flags of the map must not
    // lead across it.
    for (const auto& [road, step] : Ways)
        if (const size_t next = index + step; m_chips[index].*road && next < m_chips.size())
            all.push_back(next);
    return all;
}

// A story that has begun anew no longer has the way there, and there would be none back.
bool CharaStoryBoard::canStandOn(size_t index) const
{
    const auto isFree = [this](size_t chip) { return this->isFree(chip); };
    return isFree(index) || std::ranges::any_of(neighbours(index), isFree);
}

void CharaStoryBoard::tap(size_t index)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    // During a walk m_here is already the goal, so without this a stage could be chosen before the
    // walker reaches it.
    if (m_walker->hasActions()) return;
    if (index == m_here) {
        if (index != m_start) m_answers.chosen(index);
        return;
    }
    bool isBarred = false;
    // From a free chip every road is open; from an uncleared one only those to free chips. If the
    // walker stands on uncleared chip 5 between cleared 4 and uncleared 6, a tap on 4 walks back
    // and one on 6 answers barred. A free chip that is no neighbour gets no answer.
    for (size_t next : neighbours(m_here)) {
        if (!isFree(m_here) && !isFree(next))
            isBarred = true;
        else if (next == index)
            return walk(index);
    }
    if (isBarred && !isFree(index)) m_answers.barred();
}

void CharaStoryBoard::walk(size_t index)
{
    // The walker turns by comparing the goal with m_here, so this must come before m_here changes.
    m_walker->setFlipX(placeOf(index).x < placeOf(m_here).x);
    m_walker->playSection(CharaAnimLib::Run, true);
    m_walker->run(Actions::sequence(
        {Actions::moveTo(1, standingAt(index)), Actions::call(bind(this, &CharaStoryBoard::arrive))}));
    // The goal counts as reached from the first step and is stored at once, so a player who leaves
    // during the walk finds the walker there.
    m_here = index;
    CharaStoryMapLib::writeSelectMapChipData(m_map.data.map_id, static_cast<int32_t>(index));
}

void CharaStoryBoard::arrive()
{
    m_walker->setFlipX(false);
    m_walker->playSection(CharaAnimLib::Stand, true);
}

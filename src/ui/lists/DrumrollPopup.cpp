/*
 * Shows one or more drums side by side on a bar at the foot of the window and hands the chosen
 * rows to the derived class. The base class does the layout, the sounds and the closing; the
 * derived constructors supply captions and starting rows as faces. The order of the faces is the
 * order of the rows that choose receives.
 */
#include "ui/lists/DrumrollPopup.h"

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"
#include "engine/Random.h"
#include "records/quest/ExploreLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

constexpr int Priority = -129;
constexpr float HintHeight = 26;

std::vector<std::string> destinations()
{
    std::vector<std::string> names;
    for (auto& destination : ExploreLib::readAllData()) names.push_back(destination.name);
    return names;
}

// The destinations may have changed since one was chosen.
int destinationRow(int party, size_t count)
{
    // With three destinations the rows 2 to 4 are there; others, such as the 0 of a party without
    // a choice, fall back to 2.
    int row = DrumrollLib::readExploreStage(party);
    bool isThere = row >= DrumrollLib::FirstRow && row < DrumrollLib::FirstRow + static_cast<int>(count);
    return isThere ? row : DrumrollLib::FirstRow;
}

}  // namespace

DrumrollPopup::DrumrollPopup(std::vector<Face> faces)
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFunc(this, bind(this, &DrumrollPopup::cancel));
    setTouchEnabled(true);
    setTouchPriority(Priority);
    auto background = Sprite::create("All/Drumroll/BG.png");
    m_background = placeCorner(*this, std::move(background), {0, 0});

    const char* shape = faces.size() > 1 ? "Short" : "Long";
    auto picture = [shape](const char* what) {
        return Sprite::create(std::string("All/Drumroll/") + shape + what + ".png");
    };
    Size size = picture("Frame")->contentSize();
    auto count = static_cast<float>(faces.size());
    // The gaps at the ends equal those between. On a bar 320 wide, two frames of 130 leave 60 for
    // three gaps of 20, so they start at 20 and 170.
    float gap = (m_background->width() - count * size.width) / (count + 1);
    Point place{gap, (m_background->height() - size.height) / 2};
    for (auto& [captions, selected] : faces) {
        Node* frame = placeCorner(*m_background, picture("Frame"), place);
        m_drums.push_back(frame->addChild(DrumrollTableView::create(size, std::move(captions), selected,
                                                                    bind(this, &DrumrollPopup::confirm))));
        // Added after the frame, so that it lies over the drum.
        placeCorner(*m_background, picture("Cover"), place);
        place.x += size.width + gap;
    }
    auto hint = ColorLayer::create({0, 0, 0, 190}, {m_background->width(), HintHeight});
    placeMiddle(*hint, makeText("點選亮起的項目即可決定", 14), hint->contentSize().middle());
    // The hint stands on the bar's upper edge, which is why touchBegan adds its height.
    placeCorner(*m_background, std::move(hint), {0, m_background->height()});
}

void DrumrollPopup::confirm()
{
    std::vector<int> rows;
    for (DrumrollTableView* drum : m_drums) rows.push_back(drum->selected());
    // Handed over before the popup closes, so that the choice is made by the time the screen below
    // returns.
    choose(rows);
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().pop();
}

void DrumrollPopup::cancel()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    Director::get().pop();
}

void DrumrollPopup::touchBegan(const Touch& touch)
{
    if (!KeypadLayer::isClickBlock() && touch.position.y > m_background->height() + HintHeight) cancel();
}

DrumrollWhereSort::DrumrollWhereSort(SortList list)
    : DrumrollPopup([list] {
          // The base class needs its faces before m_list is set, so this works from the parameter.
          auto [where, sort] = DrumrollLib::readRows(list);
          std::vector<Face> faces;
          if (DrumrollLib::hasWhere(list)) faces.push_back({DrumrollLib::whereCaptions(list), where});
          if (DrumrollLib::hasSort(list)) faces.push_back({DrumrollLib::sortCaptions(list), sort});
          return faces;
      }()),
      m_list(list)
{
}

void DrumrollWhereSort::choose(const std::vector<int>& rows)
{
    DrumrollLib::Rows chosen;
    // With a single drum front and back are the same row, and the field without a drum keeps
    // FirstRow: for Friend, row 4 gives where 2 and sort 4.
    if (DrumrollLib::hasWhere(m_list)) chosen.where = rows.front();
    if (DrumrollLib::hasSort(m_list)) chosen.sort = rows.back();
    DrumrollLib::writeRows(m_list, chosen);
}

DrumrollExploreStage::DrumrollExploreStage(int party)
    : DrumrollPopup([party] {
          auto names = destinations();
          // Counted before the names are moved into the face.
          int row = destinationRow(party, names.size());
          return std::vector<Face>{{std::move(names), row}};
      }()),
      m_party(party)
{
}

DrumrollAuto::DrumrollAuto(DrumrollLib::Auto what)
    : DrumrollPopup({{DrumrollLib::autoCaptions(what), DrumrollLib::FirstRow}}), m_what(what)
{
}

void DrumrollAuto::cancel()
{
    // Removes a choice still waiting from before, so that takeAuto returns 0 after a cancel.
    DrumrollLib::dropAuto(m_what);
    DrumrollPopup::cancel();
}

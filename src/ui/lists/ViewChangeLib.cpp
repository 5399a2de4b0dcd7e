/*
 * Switches a list between two values and keeps the choice in a file for each kind, from which the
 * next button of that kind starts. A tap stores the new view and changes the picture before it
 * tells the screen, so the callback already gets the new value from getIdx().
 */
#include "ui/lists/ViewChangeLib.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/nodes/Sprite.h"
#include "records/ChoiceFile.h"

namespace {

// In the order of Kind.
constexpr struct {
    const char* file;
    const char* views[2];
} Kinds[] = {
    {"WeaponCreateViewChange.plist", {"Material", "Status"}},
    {"WeaponSaleViewChange.plist", {"TotalAt", "TotalHp"}},
    {"WeaponChangeViewChange.plist", {"TotalAt", "TotalHp"}},
    {"CharaListViewChange.plist", {"TotalAt", "TotalHp"}},
    {"EditViewChange.plist", {"TotalAt", "TotalHp"}},
    {"ExploreEditViewChange.plist", {"TotalAt", "TotalHp"}},
    {"PowerupViewChange.plist", {"At", "Hp"}},
    {"CharaSaleViewChange.plist", {"At", "Hp"}},
};
// Stops the build when a kind has no row; the order of the rows is not checked.
static_assert(std::size(Kinds) == static_cast<size_t>(ViewChangeLib::Kind::Count));

ChoiceFile fileOf(ViewChangeLib::Kind kind)
{
    return {Kinds[static_cast<size_t>(kind)].file, "viewChangeFlg", 1};
}

}  // namespace

ViewChangeLib::ViewChangeLib(Kind kind, std::function<void()> changed)
    : m_kind(kind), m_view(fileOf(kind).read() == 2 ? 2 : 1), m_changed(std::move(changed))
{
    m_button = addChild(MenuItem::create(makePicture(), bind(this, &ViewChangeLib::change)));
    m_button->easeTouch();
    setContentSize(m_button->contentSize());
}

RefPtr<Node> ViewChangeLib::makePicture() const
{
    return Sprite::create(
        fill("All/ViewChange/%s.png", Kinds[static_cast<size_t>(m_kind)].views[m_view - 1]));
}

void ViewChangeLib::change()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    m_view = m_view == 1 ? 2 : 1;
    fileOf(m_kind).write(m_view);
    m_button->setNormalPicture(makePicture());
    if (m_changed) m_changed();
}

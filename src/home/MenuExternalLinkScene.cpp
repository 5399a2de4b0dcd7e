/*
 * Offers a grid of entries that open the website in the browser, show the rules in the game or
 * return to the title. The table below holds what each entry shows and does, and makeMenuGrid()
 * turns it into buttons.
 */
#include "home/MenuExternalLinkScene.h"

#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "engine/data/Fill.h"
#include "home/MenuGrid.h"
#include "home/MenuWebScene.h"
#include "ui/WaitSceneChange.h"

namespace {

// Newer compilers take a constexpr one for a call at compile time.
const auto openSite = MenuExternalLinkScene::openSite;
// The functions capture nothing, as _MenuData keeps plain function pointers. The three entries
// that open the site are marked false, which hides them during the store's review.
constexpr _MenuData Entries[] = {
    {"Menu/OfficialSite.png", false, [](Layer&) { openSite("index.php"); }},
    {"Menu/Rule.png", true,
     [](Layer&) { Director::get().replace(Scene::with(make<MenuWebScene>(WebPages::Rule))); }},
    {"Menu/Inquiry.png", false,
     [](Layer&) { openSite(fill("sp/index.php?i=inquiry&pass_own_id=%d", share().ownId)); }},
    {"Menu/OfficialForum.png", false, [](Layer&) { openSite("forum/index.php"); }},
    {"Menu/Title.png", true, [](Layer& menu) { WaitSceneChange::change(menu, routes().title()); }},
};

}  // namespace

MenuExternalLinkScene::MenuExternalLinkScene() : MenuPage("MenuLabel.png")
{
    addChild(makeMenuGrid(*this, Entries, area(), 10));
}

void MenuExternalLinkScene::openSite(const std::string& path)
{
    // The pattern brings the slash, so paths are given without one in front.
    ObjCMyStd::openURL(fill("http://%s/%s", TesmirSettings::get().c_site_domain, path));
}

/*
 * Shows a grid of characters in one of two modes, chosen when it is built. Both read their records
 * once and run a copy through chosen() whenever the grid collects its entries. A tap in the first
 * mode opens the details among the characters already met; in the second it keeps the place and
 * moves on to the character's stages.
 */
#include "book/MenuPictureBookCharaScene.h"

#include <algorithm>

#include "book/StoryLists.h"
#include "core/Routes.h"
#include "engine/Director.h"
#include "records/WhereSortLib.h"
#include "ui/NumberLib.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

bool isUnknown(const _CharaData& chara)
{
    return chara.chara_id == 0;
}

// Only those the player has met can be leafed through.
RefPtr<Scene> openDetails(size_t index, const std::vector<_CharaData>& shown)
{
    std::vector<_DetailData> met;
    size_t place = 0;
    for (size_t i = 0; i < shown.size(); ++i) {
        // The place is noted before the character itself is added, which makes it the index among
        // those met. If a met, an unknown and a met character are shown and the third is tapped,
        // one has been added by then, and the place is 1 instead of 2.
        if (i == index) place = met.size();
        if (!isUnknown(shown[i])) met.push_back({shown[i], {}});
    }
    return routes().charaBook(place, met);
}

RefPtr<Node> makeBox(int64_t count, size_t all)
{
    return NumberLib::makeBlackBoxXsmall(NumberLib::PictureBookCharaBox, count, static_cast<int64_t>(all));
}

}  // namespace

// Both modes share one key for the place, but only the stories keep a place under it.
MenuPictureBookCharaScene::MenuPictureBookCharaScene(Shows shows) : BookList(PictureBookShareLib::CharaStory)
{
    const bool hasStories = shows == Shows::Stories;
    addFooter();
    addBackBar(ReturnLib::Length::Long,
               hasStories ? "PictureBookCharaStoryLabel.png" : "PictureBookCharaLabel.png", Align::Left);
    addOrder(hasStories ? SortList::PictureBookCharaStory : SortList::PictureBookChara);
    addHint(hasStories ? "點擊角色可以確認其故事" : "點擊角色可以確認其詳細內容");
    hasStories ? listStories() : listCharas();
    returnToPlace();
}

void MenuPictureBookCharaScene::listCharas()
{
    addGrid<_CharaData>(
        {.collect = [this, all = PictureBookLib::readCharaList()] { return chosen(all); },
         .make =
             [](auto& chara) { return CharaLib::makeThumNumber(chara, static_cast<int64_t>(chara.book_id)); },
         .details = openDetails,
         .isOff = isUnknown,
         .count =
             [](auto& shown) {
                 // Counts within what the filter lets through: 30 shown, 12 of them unknown, gives
                 // 18 of 30. The stories are counted against the unfiltered number instead.
                 const auto unknown = std::ranges::count_if(shown, isUnknown);
                 return makeBox(std::ssize(shown) - unknown, shown.size());
             }});
}

void MenuPictureBookCharaScene::listStories()
{
    const std::vector<_CharaData> all = PictureBookLib::readCharaStoryList();
    addGrid<_CharaData>(
        {.collect = [this, all] { return chosen(all); },
         .make = [](auto& chara) { return CharaLib::makeThumSimpleRare(chara.chara_id, chara.rare_id); },
         .tapped =
             [this, stories = PictureBookLib::readCharaStoryDetail()](auto& chara) {
                 // Without a stored record there are no stages to list, so the tap ends here,
                 // before the place is kept.
                 if (!stories.contains(chara.story_area_id)) return;
                 keepPlace();
                 Director::get().replace(StoryLists::charaStages(chara.story_area_id));
             },
         .count = [count = all.size()](auto& shown) { return makeBox(std::ssize(shown), count); },
         // Where there are some, it is the filter that hides them.
         .note = all.empty() ? StoryLists::Nothing : "沒有可以選擇的故事"});
}

// Filters first and then sorts what is left. The list comes by value, so it can be moved along
// while the caller's own stays whole for the next filter.
std::vector<_CharaData> MenuPictureBookCharaScene::chosen(std::vector<_CharaData> charas) const
{
    return CharaLib::sortCharaData(
        WhereSortLib::whereCharaData(std::move(charas), where().kind, where().value), sort());
}

void MenuPictureBookCharaScene::goBack()
{
    forgetPlace();
    changeTo(routes().pictureBook());
}

/*
 * Assembles the character list from a footer, a back bar, controls for view and order, and a grid
 * that is reloaded when the view changes.
 */
#include "chara/CharaListScene.h"

#include "ui/thumbnails/CharaThum.h"

CharaListScene::CharaListScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "ListLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::CharList, [this] { reload(); });
    addOrder(SortList::CharaList);
    addHint("觸碰角色可確認其能力值");

    // The weapon counts.
    ListOf<_DetailData> charas = charaList();
    // view() is read each time a thumbnail is made, so the figure on it follows the current view.
    charas.make = [this](const _DetailData& one) {
        return CharaLib::makeThumStatus(one.chara, view(), DetailLib::getViewStatusNum(view(), one),
                                        one.chara.lock_flg);
    };
    addGrid(std::move(charas));
}

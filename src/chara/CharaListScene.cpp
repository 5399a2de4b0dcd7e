#include "chara/CharaListScene.h"

#include "core/Routes.h"
#include "core/UserLib.h"
#include "ui/CharaThum.h"
#include "ui/NumberLib.h"

CharaListScene::CharaListScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "ListLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::CharList, [this] { reload(); });
    addOrder(SortList::CharaList);
    addHint("觸碰角色可確認其能力值");

    auto makeThumbnail = [this](const _DetailData& one) {
        return CharaLib::makeThumStatus(one.chara, view(), DetailLib::getViewStatusNum(view(), one),
                                        one.chara.lock_flg);
    };
    auto details = [](size_t index, auto& charas) { return routes().charaDetail(index, charas, false); };
    auto makeBox = [](auto& charas) {
        return NumberLib::makeBlackBox(NumberLib::CharaBox, static_cast<int64_t>(charas.size()),
                                       UserLib::readStatusData().chara_max);
    };
    addGrid<_DetailData>({.collect = [this] { return ownedCharas(); },
                          .make = makeThumbnail,
                          .details = details,
                          .count = makeBox});
}

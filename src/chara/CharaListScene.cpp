#include "chara/CharaListScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "records/WhereSortLib.h"
#include "ui/CharaThum.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

CharaListScene::CharaListScene()
    : GridScreen("ListLabel.png", SortList::CharaList, ViewChangeLib::Kind::CharList)
{
    constexpr float Gap = 4;
    const float top = area().y + area().height - Gap;
    m_corner = {width(), top};
    auto hint = LayoutLib::makeAttensionWindowMsg("觸碰角色可確認其能力值", 1, 380, false);
    const float height = hint->height();
    placeCorner(*this, std::move(hint), {0, top - height});
    takeFromTop(height + 2 * Gap);
    addGrid();
}

int CharaListScene::collect(DrumrollLib::Filter where, int8_t sort)
{
    m_charas =
        DetailLib::ownedPairs(WhereSortLib::whereCharaData(CharaLib::readData(), where.kind, where.value),
                              WeaponLib::readData(), sort);
    return static_cast<int>(m_charas.size());
}

void CharaListScene::hasCollected()
{
    removeChild(m_box);
    auto box = NumberLib::makeBlackBox(NumberLib::CharaBox, static_cast<int64_t>(m_charas.size()),
                                       UserLib::readStatusData().chara_max);
    const Point corner = m_corner - Point{box->width(), box->height()};
    m_box = placeCorner(*this, std::move(box), corner);
}

RefPtr<Node> CharaListScene::makeThumbnail(int index, int8_t view)
{
    const _DetailData& one = m_charas[static_cast<size_t>(index)];
    return CharaLib::makeThumStatus(one.chara, view, DetailLib::getViewStatusNum(view, one),
                                    one.chara.lock_flg);
}

void CharaListScene::select(int index)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    open(routes().charaDetail(static_cast<size_t>(index), m_charas, false));
}

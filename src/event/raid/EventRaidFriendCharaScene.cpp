#include "event/raid/EventRaidFriendCharaScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "event/raid/EventRaidFriendScene.h"
#include "event/raid/RaidRequests.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/StatusPanel.h"

EventRaidFriendCharaScene::EventRaidFriendCharaScene(const _EventRaidAssistData& boss)
    : PickScreen({.firstMark = 0, .replaces = true}),
      m_boss(boss),
      m_lent(EventRaidLib::readAllUserAssistData())
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "AssistLabel.png", Align::Left);
    addView(ViewChangeLib::Kind::Powerup);
    addOrder(SortList::EventRaidAssistChara);
    m_panel = addBelow(Sprite::create("Sale/Frame.png"));
    addHint("長按角色可以確認其狀態");
    addPicks<_DetailData>(charaList(), {.standing = [this](const _DetailData& pair) {
                              return isLent(pair.chara.u_id) ? Standing{{ThumLabelLib::Label::Dimmed}}
                                                             : Standing{};
                          }});
    picksChanged();
}

bool EventRaidFriendCharaScene::isLent(uint32_t u_id) const
{
    return std::ranges::count(m_lent, u_id, &_UserEventRaidAssist::chara_uid) > 0;
}

_DetailData EventRaidFriendCharaScene::chosen() const
{
    if (picks().isEmpty()) return {};
    return DetailLib::ownedPairs({CharaLib::readData(picks().ids().front())}, WeaponLib::readData(), 0)
        .front();
}

void EventRaidFriendCharaScene::picksChanged()
{
    constexpr float Left = 12, Gap = 10;
    m_panel->removeChild(m_parts);
    m_parts = m_panel->addChild(Node::create());
    const _DetailData pair = chosen();
    auto frame = CharaLib::makeGrowthFrame(pair.chara, 0, bind(this, [this, pair] {
                                               Sound::playEffect("SE/All/ContentSelect.wav");
                                               open(routes().charaDetail(0, {pair}, false));
                                           }));
    const float middle = m_panel->height() / 2, right = Left + frame->width();
    placeMiddle(*m_parts, std::move(frame), {(Left + right) / 2, middle});
    auto button = MenuItem::create(Sprite::create("Event/Raid/Button/AssistOn.png"), nullptr,
                                   Sprite::create("Event/Raid/Button/AssistOff.png"),
                                   bind(this, &EventRaidFriendCharaScene::lend));
    button->setEnabled(pair.chara.u_id != 0);
    const float half = button->width() / 2;
    placeButton(*m_parts, std::move(button), {right + Gap + half, middle});
}

// One that is not there any more cannot go.
bool EventRaidFriendCharaScene::stays(uint32_t id)
{
    return CharaLib::readData(id).u_id == id;
}

void EventRaidFriendCharaScene::lend()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    const std::string& name = define().DEF_NAME_CHARA;
    showPopup(*this, {.lines = {{fill("是否要將已選擇的%s\n送出去支援？", name), 13},
                                {fill("※已選擇的%s於討伐\n結束之前，無法支援其他人。", name), 11, Red}},
                      .yes = [this](Popup& popup) { RaidRequests::lend(popup, m_boss, chosen()); }});
}

void EventRaidFriendCharaScene::goBack()
{
    Director::get().replace(Scene::with(make<EventRaidFriendScene>()));
}

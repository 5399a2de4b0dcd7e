#include "quest/QuestStagesScene.h"

#include "ui/Banner.h"
#include "ui/Place.h"
#include "ui/StageEntry.h"

QuestStagesScene::QuestStagesScene(const QuestChoice& choice, const std::string& picture) : m_choice(choice)
{
    addHeader();
    addFooter();
    const float top = area().y + area().height;
    auto head = Banner::create(picture, Banner::Head);
    const float bottom = top - head->height();
    m_head = placeMiddle(*this, std::move(head), {width() / 2, (top + bottom) / 2});
    // The bar lies over the picture.
    addBackBar(ReturnLib::Length::Long, "QuestLabel.png", Align::Left);
    takeFromTop(area().y + area().height - bottom);
}

void QuestStagesScene::enter(int act, int32_t stage_id)
{
    m_choice.stage_id = static_cast<uint32_t>(stage_id);
    enterStage(*this, act, m_choice);
}

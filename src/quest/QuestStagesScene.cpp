/*
 * Gives stage lists their common frame and keeps the picture in m_head, on which derived classes
 * can place more. A tapped stage is written into m_choice before the choice is passed on to
 * enterStage.
 */
#include "quest/QuestStagesScene.h"

#include "ui/Banner.h"
#include "ui/StageEntry.h"

QuestStagesScene::QuestStagesScene(const QuestChoice& choice, const std::string& picture) : m_choice(choice)
{
    addHeader();
    addFooter();
    m_head = addBackBarOver(Banner::create(picture, Banner::Head), ReturnLib::Length::Long, "QuestLabel.png");
}

void QuestStagesScene::enter(int act, int32_t stage_id)
{
    m_choice.stage_id = static_cast<uint32_t>(stage_id);
    enterStage(*this, act, m_choice);
}

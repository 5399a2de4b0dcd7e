#include "event/EventListScene.h"

#include "engine/Director.h"
#include "records/event/EventLib.h"
#include "ui/BattleBGLib.h"
#include "ui/MainMusic.h"

EventListScene::EventListScene(Routes::Screen back) : m_back(std::move(back))
{
    if (auto place = BattleBGLib::create(static_cast<uint8_t>(EventLib::readData().img_id)))
        addChild(std::move(place));
    playMainMusic();
}

void EventListScene::goBack()
{
    Director::get().replace(m_back());
}

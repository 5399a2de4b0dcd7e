#include "event/EventStoryScene.h"

#include "core/KeypadLayer.h"
#include "engine/Director.h"
#include "engine/nodes/Sprite.h"
#include "records/event/EventLib.h"
#include "ui/BattleBGLib.h"
#include "ui/WaitFadeSceneChange.h"

EventStoryScene::EventStoryScene(std::string script, Routes::Screen next)
    : m_script(std::move(script)), m_next(std::move(next))
{
    KeypadLayer::addCallbackFuncNull(this);
    if (auto place = BattleBGLib::create(static_cast<uint8_t>(EventLib::readData().img_id)))
        addChild(std::move(place));
    once(&EventStoryScene::tell, 0.35f);
}

void EventStoryScene::tell()
{
    Director::get().push(routes().story(*this, {.script = m_script}));
    // Runs when the story is over.
    once(&EventStoryScene::goOn);
}

void EventStoryScene::goOn()
{
    EventLib::dropStory();
    WaitFadeSceneChange::change(*this, m_next(), 0.25f, 0.5f);
}

RefPtr<Scene> eventEntry(const char* path, const char* part, Next withoutStory)
{
    const auto enter = [withoutStory = std::move(withoutStory)](Layer& asking, const Dictionary& reply) {
        const std::string& script = reply.text("adv_data");
        if (script.empty()) return withoutStory.act(asking, reply);
        WaitFadeSceneChange::change(asking, routes().eventStory(script), 0.25f, 0.5f);
    };
    // Files may have to come before it can be told.
    const auto keepStory = [](const Dictionary& reply) {
        return EventLib::writeStory(reply.text("adv_data"));
    };
    return askScene({.request = {path, {}, {part}, keepStory},
                     .next = Next::Act(enter),
                     .giveUp = Next::toTitle(),
                     .look = {.picture = "All/BG/Red.png", .isVeiled = false}});
}

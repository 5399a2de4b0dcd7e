#pragma once

#include "core/Routes.h"
#include "records/event/EventLib.h"
#include "ui/Screen.h"

// The front page of an event: its picture, its page on the web, and until when it is open; below that what
// the screen adds, on a page that scrolls. When there is no such event any more it says so, and leads home.
// When it ends while the player is here, all that is pressed leads to the title: a login brings what is on
// now.
//
//     EventTowerScene::EventTowerScene() : EventTopScene(EventLib::readData(), Until::Ends)
//     {
//         showPoints(0, m_standing.gacha_point);
//         showPage({{makeAttackButton([] { return Scene::with(make<EventTowerStageScene>()); })},
//                   {makeStatusFrame()},
//                   {makeDrawBanner()},
//                   {makeBoxBanner(EventLib::getEventGachaBannerPath(box.gacha_id), draws, openBox)}});
//     }
class EventTopScene : public Screen {
public:
    // How it is told until when an event is open, with the year, month, day, hour and minute.
    struct Until {
        static constexpr const char* Closes = "活動截止：%d年%d月%d日%02d點%02d分";
        static constexpr const char* Ends = "活動結束：%d年%d月%d日%02d時%02d分";
        static constexpr const char* ResultsEnd = "公佈時間結束：%d年%d月%d日%02d時%02d分";
    };
    // "" for what has no end.
    static std::string timeText(const char* until, int64_t time);
    // The player's points, and the event's picture with these over its lower right corner, if any.
    static RefPtr<Node> makePointWindow(int32_t point_id, int32_t points);
    static RefPtr<Node> makePicture(int32_t event_id, RefPtr<Node> points);

protected:
    // Tells when the event ends, or another time.
    EventTopScene(const _EventData& event, const char* until) : EventTopScene(event, until, event.end_time) {}
    EventTopScene(const _EventData& event, const char* until, int64_t time);

    const _EventData& event() const { return m_event; }
    bool isOpen() const { return m_event.event_id > 0; }
    // Since the player has come.
    bool hasEnded() const { return EventLib::hasPassed(m_end); }

    // On the picture.
    void showPoints(int32_t point_id, int32_t points) { m_points = makePointWindow(point_id, points); }
    // Fills the screen; called last. Blocks of nothing are left out.
    void showPage(std::vector<Block> blocks);

    // A button of the page, with the sound of all of them. What comes takes this screen's place at once, or
    // is opened by the button itself.
    RefPtr<MenuItem> makeButton(RefPtr<Node> face, std::function<void()> pressed);
    // The way into battle, and the same closed.
    RefPtr<MenuItem> makeAttackButton(Routes::Screen next);
    RefPtr<Node> makeClosedAttack();
    // The way to the draws that the event recommends, if any.
    RefPtr<Node> makeDrawBanner();
    // The way to the event's box, with the number of draws for which there are points.
    RefPtr<Node> makeBoxBanner(const std::string& picture, int64_t draws, Routes::Screen box);

private:
    RefPtr<Node> makeHead();
    void leadToTitle();
    void sayThatItIsOver();

    _EventData m_event;
    int64_t m_end;
    std::string m_until;
    RefPtr<Node> m_points;
};

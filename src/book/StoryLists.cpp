/*
 * Builds the lists that lead to a story; all but the grid of characters are a StoryList handed to
 * show(). The main quest leads from countries over areas to stages, the characters from their grid
 * to stages, and the events from periods over events to stages. Each list holds functions with the
 * ids they need and not the neighbouring lists, which are built anew on the way forth and back. At
 * the end of each path replay() gets a function that builds the same list of stages again.
 */
#include "book/StoryLists.h"

#include "book/BookRequests.h"
#include "book/MenuPictureBookCharaScene.h"
#include "book/MenuPictureBookStoryScene.h"
#include "core/DefineLib.h"
#include "engine/Director.h"
#include "records/event/EventExtraLib.h"
#include "records/home/InfoLib.h"
#include "records/quest/QuestLib.h"
#include "records/Sort.h"
#include "ui/Banner.h"
#include "ui/lists/QuestCells.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

namespace {

using List = PictureBookShareLib::List;
using Act = std::function<void(Layer& list)>;
using Picture = std::function<RefPtr<Node>()>;

constexpr const char* MainStory = "PictureBookMainStoryLabel.png";
constexpr const char* CharaStory = "PictureBookCharaStoryLabel.png";
constexpr const char* EventStory = "PictureBookEventStoryLabel.png";

// How the server knows a stage that belongs to no event.
enum Kind { MainQuest = 0, CharaQuest = 1 };

RefPtr<Scene> show(StoryList list)
{
    return Scene::with(make<MenuPictureBookStoryScene>(std::move(list)));
}

// The screen is built only when the player acts. areas() and stages() name each other as next and
// previous list, so building them at once would never end.
Act to(Routes::Screen screen)
{
    return [screen = std::move(screen)](Layer&) { Director::get().replace(screen()); };
}

void leaveForTop(Layer& list)
{
    WaitSceneChange::change(list, routes().pictureBook());
}

// Returns a function that builds new nodes at each call, as do banner() and stage(). The picture's
// path is caught by value, but the frame stays a bare pointer and must outlive the function, as a
// string literal does.
Picture framed(const char* frame, std::string picture)
{
    return [frame, picture = std::move(picture)] {
        auto entry = Sprite::create(frame);
        placeMiddle(*entry, Sprite::create(picture), entry->contentSize().middle());
        return entry;
    };
}

Picture banner(std::string path)
{
    return [path = std::move(path)] { return Banner::create(path, Banner::Entry); };
}

Picture stage(std::string name)
{
    return [name = std::move(name)] {
        auto window = QuestCells::makeStageWindow();
        placeMiddle(*window, Banner::create(name, Banner::Name), window->contentSize().middle());
        return window;
    };
}

// Those that the player has reached, from the first on.
template <class Record, class Id>
std::vector<Record> reached(std::vector<Record> records, Id Record::*id, int32_t last)
{
    // Keeps the ids up to and including the last: with 5, the ids 1 to 5 stay and 6 goes. Both
    // sides are compared as unsigned numbers, so a last of -1 becomes 4294967295 and keeps every
    // record.
    std::erase_if(records, [=](const Record& record) {
        return static_cast<uint32_t>(record.*id) > static_cast<uint32_t>(last);
    });
    return sorted(std::move(records), id, Order::Ascending);
}

// Declared ahead, because areas() and stages() each use the other.
RefPtr<Scene> stages(int32_t country_id, int32_t area_id);

RefPtr<Scene> areas(int32_t country_id)
{
    StoryList list{.list = List::MainArea, .title = MainStory, .back = to(StoryLists::countries)};
    for (const auto& area : reached(QuestLib::readAreaData(country_id), &_QuestAreaData::area_id,
                                    UserLib::readStatusData().area_id))
        list.entries.push_back({banner(QuestLib::getAreaListPath(area.area_id)),
                                to([=, id = area.area_id] { return stages(country_id, id); })});
    return show(std::move(list));
}

RefPtr<Scene> stages(int32_t country_id, int32_t area_id)
{
    StoryList list{.list = List::MainStage,
                   .title = MainStory,
                   .back = to([=] { return areas(country_id); }),
                   .picture = Banner::create(QuestLib::getAreaBGPath(area_id), Banner::Head)};
    // The bound is clear_id here, where countries and areas are held against the id of their own
    // level.
    for (const auto& one : reached(QuestLib::readStageData(area_id), &_QuestStageData::stage_id,
                                   UserLib::readStatusData().clear_id))
        list.entries.push_back(
            {stage(QuestLib::getStageNamePath(one.stage_id)), [=, id = one.stage_id](Layer& caller) {
                 BookRequests::replay(caller, id, MainQuest, [=] { return stages(country_id, area_id); });
             }});
    return show(std::move(list));
}

RefPtr<Scene> events(uint32_t period_id)
{
    StoryList list{.list = List::EventArea, .title = EventStory, .back = to(StoryLists::periods)};
    auto periods = PictureBookLib::readEventStoryList();
    // The periods are a copy, so the id written into the events below changes no stored record.
    // For a period that is not among them, the brackets give an empty one, and the list shows its
    // note.
    for (auto& [key, event] : periods[period_id]) {
        // The way back leads here, whatever the event says.
        event.period_id = static_cast<int32_t>(period_id);
        // Copies the event into the function, because the periods are gone when the player taps.
        // The copy already has the corrected period, which eventStages() needs for its way back.
        list.entries.push_back({banner(InfoLib::getBanner({.img_path = event.bnr_img_path})),
                                [event = event](Layer& caller) { BookRequests::openEvent(caller, event); }});
    }
    return show(std::move(list));
}

}  // namespace

RefPtr<Scene> StoryLists::countries()
{
    StoryList list{.list = List::MainCountry, .title = MainStory, .back = leaveForTop, .columns = 2};
    for (const auto& country : reached(QuestLib::readCountryData(), &_QuestCountryData::country_id,
                                       UserLib::readStatusData().country_id)) {
        const auto id = static_cast<int32_t>(country.country_id);
        list.entries.push_back({framed("Weapon/Frame.png", PictureBookLib::makeCapterImgPath(id)),
                                to([id] { return areas(id); })});
    }
    return show(std::move(list));
}

RefPtr<Scene> StoryLists::charas()
{
    return Scene::with(make<MenuPictureBookCharaScene>(MenuPictureBookCharaScene::Shows::Stories));
}

RefPtr<Scene> StoryLists::charaStages(uint32_t story_area_id)
{
    // Copied, since the record is used beyond this statement, when a temporary map would be gone.
    // An id without a record gives an empty one; the grid of characters checks for that before it
    // comes here.
    const PictureBookCharaStoryDetailData story = PictureBookLib::readCharaStoryDetail()[story_area_id];
    StoryList list{.list = List::CharaStoryStage,
                   .title = CharaStory,
                   .back = to(charas),
                   .picture = Banner::create(QuestLib::getEventAreaBGPath(story.img_id), Banner::Head)};
    for (const uint32_t id : story.stage_id) {
        // A stage id of 0 gets no entry: the ids 11, 0 and 12 give two.
        if (id == 0) continue;
        list.entries.push_back(
            {stage(QuestLib::getEventStageNamePath(static_cast<int32_t>(id))), [=](Layer& caller) {
                 BookRequests::replay(caller, id, CharaQuest, [=] { return charaStages(story_area_id); });
             }});
    }
    return show(std::move(list));
}

RefPtr<Scene> StoryLists::periods()
{
    StoryList list{.list = List::EventPeriod, .title = EventStory, .back = leaveForTop};
    for (const auto& [id, all] : PictureBookLib::readEventStoryList())
        list.entries.push_back({framed("All/Frame/ListButton.png", PictureBookLib::makePeriodImgPath(id)),
                                to([id = id] { return events(id); })});
    return show(std::move(list));
}

// The stored details are read without naming an event, so they must be those of the event given
// here. openEvent() writes them before it opens this list, and they are read again when the list
// is rebuilt after a story.
RefPtr<Scene> StoryLists::eventStages(const PictureBookEventStoryListDetail& event)
{
    // An extra event differs twice: its picture is found by the event's id instead of the image's,
    // and the names of its stages come from EventExtraLib instead of QuestLib.
    const bool isExtra = event.event_flg == define().DEF_QUEST_KIND_EVENT_EXTRA;
    StoryList list{.list = List::EventStage,
                   .title = EventStory,
                   .back = to([period = event.period_id] { return events(static_cast<uint32_t>(period)); }),
                   .picture = Banner::create(isExtra ? EventLib::getEventBannerPath(event.event_id)
                                                     : QuestLib::getEventAreaBGPath(event.img_id),
                                             Banner::Head)};
    for (const auto& [key, one] : PictureBookLib::readEventStoryDetail())
        list.entries.push_back({stage(isExtra ? EventExtraLib::getEventStageNamePath(one.stage_id)
                                              : QuestLib::getEventStageNamePath(one.stage_id)),
                                [event, id = one.stage_id](Layer& caller) {
                                    // The event is caught by value, as the parameter is only a
                                    // reference and the tap comes later. It gives the kind for the
                                    // request and serves to build this list again.
                                    BookRequests::replay(caller, id, event.event_flg,
                                                         [event] { return eventStages(event); });
                                }});
    return show(std::move(list));
}

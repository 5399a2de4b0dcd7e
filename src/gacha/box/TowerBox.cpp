/*
 * Describes the box of tower events, whose data is kept apart for the running event and the time
 * after it. The reply's after_flg, not the caller, decides which period is meant: store() writes
 * that period's data, and read() then builds the Box for it. So opened stays empty here.
 */
#include "engine/data/Fill.h"
#include "gacha/box/BoxFamily.h"
#include "records/event/EventTowerLib.h"

namespace {

bool isAfterTower(const Dictionary& reply)
{
    return reply.number("after_flg") > 0;
}

// Each period has files of its own, and what the reply leaves out is gone.
bool store(const Dictionary& reply)
{
    using namespace EventTowerLib;
    const struct {
        const char* key;
        bool (*write[2])(const Dictionary&);
        bool (*drop[2])();
    } Parts[] = {{"gacha_data",
                  {EventLib::writeGachaData, EventLib::writeAfterGachaData},
                  {EventLib::dropGachaData, EventLib::dropAfterGachaData}},
                 {"user_event_tower_data",
                  {writeUserEventData, writeUserEventAfterData},
                  {dropUserEventData, dropUserEventAfterData}},
                 {"user_event_tower_gacha_data",
                  {writeUserEventGachaData, writeUserEventGachaAfterData},
                  {dropUserEventGachaData, dropUserEventGachaAfterData}}};
    // As an index, false takes the first function of each pair and true the second. With after_flg
    // at 1 and only gacha_data in the reply, writeAfterGachaData runs and both user parts of the
    // after period are dropped; the running event's data stays untouched.
    const bool period = isAfterTower(reply);
    for (const auto& [key, write, drop] : Parts) {
        const Dictionary& part = reply.dictionary(key);
        // The first write that fails ends the loop, with the earlier parts already written.
        if (!part.exists())
            drop[period]();
        else if (!write[period](part))
            return false;
    }
    return true;
}

// It may have been the box of either period.
Part refilled()
{
    using namespace EventTowerLib;
    // These functions are given only the part, not the whole reply with its after_flg, so both
    // periods are written or dropped alike.
    return {"user_event_tower_gacha_data", Part::Optional,
            [](const Dictionary& state) {
                return writeUserEventGachaData(state) && writeUserEventGachaAfterData(state);
            },
            [] {
                dropUserEventGachaData();
                dropUserEventGachaAfterData();
            }};
}

// The event and period passed in go unused. The event_id comes with the view data, which is how
// EventGachaScene::open can notice another event.
Box read(int32_t, bool, const Dictionary& reply)
{
    const bool isAfter = isAfterTower(reply);
    return {EventLib::setEventGachaViewData(isAfter), &TowerBox, isAfter};
}

}  // namespace

const BoxFamily TowerBox{
    .folder = "event/gacha/",
    .idKey = "gacha_id",
    .drawNamesEvent = true,
    .store = store,
    .refilled = {refilled()},
    .read = read,
    .event = &Routes::eventTower,
    .eventAfter = &Routes::eventTowerAfter,
    .announced = &_Define::DEF_RARE_SR,
    .texts = {.question = "要使用%s來轉蛋%d次嗎？",
              .shortage =
                  [](int64_t missing, const std::string& name) {
                      return fill("%s不足%d。\n是否要購買%s？", name, missing, name);
                  },
              .held = "所持有的%s：%d",
              .needed = "必須要的%s：",
              .empty = {"活動轉蛋的內容已經全部取得了。", "請重置轉蛋。"},
              .emptyNote = "※若不進行重置，\n則無法繼續轉蛋。",
              .refill = "這將會重置活動轉蛋中的內容。\n您確定要這麼做嗎？",
              .refillNote = "※重置後，轉蛋報酬一覽的\n獲得狀態也會被重置。"},
};

/*
 * Describes the box of extra events and makes a Box from its data. The event, the name and price
 * of the box and the player's points are read from records, so the parts in opened must be stored
 * before read() runs; the number left and both flags come straight from the reply.
 */
#include "engine/data/Fill.h"
#include "gacha/box/BoxFamily.h"
#include "records/event/EventExtraLib.h"

namespace {

// How full the box is, only the reply tells.
Box read(int32_t event_id, bool isAfter, const Dictionary& reply)
{
    const _EventExtraData event = EventExtraLib::readEventExtraData(event_id);
    const _EventExtraGachaData box = EventExtraLib::readEventExtraGachaData(event.gacha_id);
    // The two flags become bits: reset_flg alone gives 1, ur_chara_flg alone 2 and both together
    // 3. Any of these lets the box be refilled, but only 1 and 3 count as empty.
    const int state = (isTrue(reply.text("reset_flg")) ? Box::Empty : 0) |
                      (isTrue(reply.text("ur_chara_flg")) ? Box::Refillable : 0);
    return {{.event_id = event_id,
             .gacha_id = event.gacha_id,
             .gacha_name = box.name,
             .top_path = EventExtraLib::getEventExtraGachaTopPath(event.gacha_id),
             .point_id = event.point_id,
             .point_name = event.point_name,
             .point = EventExtraLib::readUserEventExtraData().gacha_point,
             .num = box.num,
             .price = box.price,
             .remaining_cnt = int32_t(reply.number("rest_cnt")),
             .reset_flg = int8_t(state)},
            &ExtraBox,
            isAfter};
}

}  // namespace

// The announced rarity is a member pointer, so its value is looked up in define() when prizes are
// shown, not when this constant is built.
const BoxFamily ExtraBox{
    .folder = "event/extra/gacha/",
    .idKey = "event_extra_gacha_id",
    .opened = {optional("user_event_extra"), optional("event_extra_gacha_data")},
    .refilled = {optional("event_extra_gacha_data")},
    .read = read,
    .event = &Routes::eventExtra,
    .eventAfter = &Routes::eventExtraAfter,
    .showsStones = true,
    .announced = &_Define::DEF_RARE_R,
    .texts = {.question = "確定要使用%s抽選%d次嗎？",
              .shortage =
                  [](int64_t missing, const std::string& name) {
                      return fill("%d%s不足。\n要購買%s嗎？", missing, name, name);
                  },
              .held = "持有%s：%d",
              .needed = "必須%s：",
              .empty = {"活動轉蛋的內容已全部取得。", "請進行轉蛋重置。"},
              .emptyNote = "※在未進行重置前，\n將無法抽選轉蛋。",
              .refill = "將重置活動轉蛋的內容。確定要繼續嗎？",
              .refillNote = "※若重置轉蛋內容，則轉蛋報酬一覽的\n取得狀況也會一併遭到重置。"},
};

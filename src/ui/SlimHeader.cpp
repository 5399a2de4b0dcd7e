/*
 * Shows a slim bar of counters supplied by a function. The header keeps that function rather than
 * the numbers, so remake can read them afresh, replace the bar and take over its size. Both create
 * functions hand over a lambda that captures nothing, as a plain function pointer requires.
 */
#include "ui/SlimHeader.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "records/ItemLib.h"

SlimHeader::SlimHeader(Counters (*read)()) : m_read(read)
{
    setAnchor(0, 0);
    remake();
}

void SlimHeader::remake()
{
    removeAllChildren();
    setContentSize(addChild(Bar::makeSlim(m_read()))->contentSize());
}

RefPtr<SlimHeader> HeaderPtOnlyLib::create()
{
    return make<SlimHeader>([]() -> SlimHeader::Counters {
        const _UserStatus status = UserLib::readStatusData();
        return {{{"All/Icon/Lomix.png", status.lomix},
                 {"All/Icon/Glory.png", status.sp},
                 {"All/Icon/Gold.png", status.money},
                 {"All/Icon/Fate.png", status.fate}}};
    });
}

RefPtr<SlimHeader> HeaderGachaLib::create()
{
    return make<SlimHeader>([]() -> SlimHeader::Counters {
        const _UserStatus status = UserLib::readStatusData();
        // The items are read once for both tickets. The first entry with the id decides, and an id
        // that is not among them counts as 0.
        const auto count = [items = ItemLib::readData()](uint32_t id) -> int64_t {
            for (const _ItemData& item : items)
                if (item.item_id == id) return item.num;
            return 0;
        };
        return {{{"All/Icon/Lomix.png", status.lomix},
                 {"All/Icon/Glory.png", status.sp},
                 {"All/Icon/GoldTicket.png", count(define().DEF_ITEM_ID_GOLD_GACHA)},
                 {"All/Icon/SilverTicket.png", count(define().DEF_ITEM_ID_SILVER_GACHA)}}};
    });
}

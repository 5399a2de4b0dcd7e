#include "ui/bars/SlimHeader.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "records/things/ItemLib.h"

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
        return {{{"All/Icon/Lomix.png", status.lomix},
                 {"All/Icon/Glory.png", status.sp},
                 {"All/Icon/GoldTicket.png", ItemLib::readData(define().DEF_ITEM_ID_GOLD_GACHA).num},
                 {"All/Icon/SilverTicket.png", ItemLib::readData(define().DEF_ITEM_ID_SILVER_GACHA).num}}};
    });
}

/*
 * Shows four counters, centred as a group on a bar, with numbers from a function that the header's
 * maker supplies. The constructor keeps that function and counts once; each entry of the screen
 * counts again, so the numbers follow the stored records.
 */
#include "ui/bars/SlimHeader.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "records/things/ItemLib.h"

SlimHeader::SlimHeader(Counters (*read)()) : m_read(read)
{
    setAnchor(0, 0);
    m_bar = addChild(Bar::make("All/Header/SimpleBG.png"));
    setContentSize(m_bar->contentSize());
    count();
}

void SlimHeader::count()
{
    constexpr Pixels CounterSize{148, 29};
    const Counters counters = m_read();
    const Size counter = CounterSize.points();
    // Four counters have three gaps between them.
    const float gaps = Bar::Gap * static_cast<float>(counters.size() - 1);
    const float width = counter.width * static_cast<float>(counters.size()) + gaps;
    // The old counters go first, or each count would lay another set over the last.
    m_bar->removeAllChildren();
    Bar::addCounters(*m_bar, counters, CounterSize,
                     {(m_bar->width() - width) / 2, (m_bar->height() - counter.height) / 2 + 2});
}

RefPtr<SlimHeader> HeaderPtOnlyLib::create()
{
    // The lambda captures nothing, so it converts to the plain function pointer that SlimHeader
    // keeps; the records are read at each call.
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

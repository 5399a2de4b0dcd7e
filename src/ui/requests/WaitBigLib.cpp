/*
 * Builds the big waiting screen once in the constructor, and later changes only its bar and its
 * count through update. The parts are placed from the middle outwards: the bar first, then the
 * count above it, the blinking picture below it and the two hints below that. The tip stands at
 * the bottom, and its middle also decides how high the news page goes.
 */
#include "ui/requests/WaitBigLib.h"

#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "records/home/MenuLib.h"
#include "ui/Place.h"
#include "ui/requests/TipsLib.h"
#include "ui/Text.h"
#include "ui/web/LayoutWebView.h"

WaitBigLib::WaitBigLib()
{
    setHonoursAnchor(true);
    const Point middle = contentSize().middle();
    placeMiddle(*this, Sprite::create("All/BG/Red.png"), middle);
    auto band = Sprite::create("Wait/Loading/Big/NowFrame.png");
    band->setPiece({0, 0, width(), band->height()});
    placeMiddle(*this, std::move(band), middle);

    const Point barPlace{middle.x, middle.y + 16};
    placeMiddle(*this, Sprite::create("Wait/Loading/Big/BarFrame.png"), barPlace);
    m_bar = placeMiddle(*this, ProgressBar::create("Wait/Loading/Big/Bar.png"), barPlace);
    m_count = addChild(makeText("0%", 12));
    m_count->setPosition(barPlace.x, barPlace.y + m_count->height() + 10);
    auto picture = Sprite::create("Wait/Loading/Big/NowLoading.png");
    // The height is kept because the picture is moved away below, while the hints still need it.
    const float loadingHeight = picture->height(), loading = barPlace.y - loadingHeight - 10;
    picture->run(Actions::forever(Actions::blink(0.8f, 1)));
    placeMiddle(*this, std::move(picture), {middle.x, loading});

    auto hint = makeText("・為避免發生資料異常，請移動到收訊較佳的地方進行遊戲", 11);
    // Left edge of the centred first hint, taken before it is moved, so that the second one lines
    // up with it.
    const float left = middle.x - hint->width() / 2;
    placeMiddle(*this, std::move(hint), {middle.x, loading - loadingHeight - 22});
    placeCorner(*this, makeText("・若使用3G下載，可能會花費較多時間，請注意喔!", 11),
                {left, loading - loadingHeight - 12});

    auto tip = TipsLib::create();
    // Half the tip's height plus 30 leaves 30 free below it, since it is placed by its middle.
    const float tipPlace = tip->height() / 2 + 30;
    placeMiddle(*this, std::move(tip), {middle.x, tipPlace});
    if (!MenuLib::needHide(share().webApplyVer)) addNews(tipPlace);
}

void WaitBigLib::addNews(float aboveTip)
{
    // Between the progress and the top; a low screen has less room there.
    const float place = height() > 480 ? 330 : 260;
    const Director& director = Director::get();
    const Size frame = director.frameSize(), box{320, 106};
    // Width to height in whole per cent: a frame of 320 by 480 gives 66. The page gets this with
    // its own size, scaled from layout units by the view's scale.
    const int shape = static_cast<int>(frame.width / frame.height * 100);
    const float scale = director.viewScale();
    auto page = LayoutWebView::createWithRect(
        fill("http://%s/loading/index.php?r=%d&w=%d&h=%d", TesmirSettings::get().c_html_domain, shape,
             static_cast<int>(box.width * scale), static_cast<int>(box.height * scale)),
        {0, aboveTip + place, box.width, box.height});
    page->onVisible();
    page->hideBeforeLoadCompleted();
    addChild(std::move(page), -1);
}

void WaitBigLib::update(int done, int total, int part, int parts)
{
    // A total of 0 counts as 0% and avoids the division. With 1 of 3 done the bar stands at 33.3,
    // while the text drops the fraction and says 33%.
    const float percent = total > 0 ? static_cast<float>(done) / static_cast<float>(total) * 100 : 0;
    m_bar->setPercent(percent);
    m_count->setText(parts < 2 ? fill("%d%%", static_cast<int>(percent))
                               : fill("%d%%   %d / %d", static_cast<int>(percent), part, parts));
}

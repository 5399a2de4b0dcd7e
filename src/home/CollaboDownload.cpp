/*
 * Requests a collaboration's data, has it stored through CollaboLib, and then puts CollaboScene in
 * its own place. That scene reads the stored data as it is built, so it is made only in done().
 * After an error, errorPopup() leaves word in m_isOver for giveUp().
 */
#include "home/CollaboDownload.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "home/CollaboScene.h"
#include "records/CollaboLib.h"
#include "ui/PopupLib.h"

CollaboDownload::CollaboDownload(std::string picture, int collaboId)
    : RequestScene({.picture = "All/BG/Red.png"}), m_picture(std::move(picture)), m_collaboId(collaboId)
{
}

Request CollaboDownload::request()
{
    // It shares the version of the shop's files.
    return {.path = "collabo/download.php",
            .keys = {{"collabo_id", m_collaboId}},
            .parts = {{"collabo_data", Required, CollaboLib::writeCollaboData}},
            .version = UserLib::ShopVersion};
}

void CollaboDownload::done()
{
    Director::get().replace(Scene::with(make<CollaboScene>(m_picture, m_collaboId)));
}

RefPtr<Node> CollaboDownload::errorPopup(int code, MenuItem::Callback buttons)
{
    const int over = define().DEF_RETURN_CODE_COLLABO_END;
    // Remembered because giveUp() is not given the code.
    m_isOver = code == over;
    return PopupLib::makeErrorByCode(code, {{over, "活動期間已結束"}}, std::move(buttons));
}

void CollaboDownload::giveUp()
{
    // A collaboration that has ended leads home, any other failure to the title.
    routes().change(*this, m_isOver ? routes().home() : routes().title());
}

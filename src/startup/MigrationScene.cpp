#include "startup/MigrationScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "startup/MigrationUpdate.h"
#include "ui/InputLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Popup.h"

MigrationScene::MigrationScene()
{
    constexpr int LongestId = 9;
    // The headings stand closer to what is above them than on other screens.
    constexpr float Closer = 7;
    const float gap = 16 * Base::getRatio().height;
    addBackBar(ReturnLib::Length::Long, "MigrationLabel.png");
    auto window = LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, Pixels{611, 591});
    float y = window->height() - 24;
    auto warning = LayoutLib::makeAttensionBrownWindowMsg(
        "將其他設備的遊戲資料繼承至這台設備。\n注意：目前裝置上的資料將不會被保留。\n請在輸入繼承ID和密碼後，"
        "按下確認鍵。",
        480, 4);
    y -= warning->height();
    placeCorner(*window, std::move(warning), {InputLib::Margin, y});
    y = InputLib::addHeading(*window, "◎繼承ID", y + Closer)->position().y;
    m_id = InputLib::addBox(*window, "ID:", LongestId, Keyboard::Number, y);
    y = InputLib::addHeading(*window, "◎密碼", m_id->position().y + Closer)->position().y;
    m_password = InputLib::addBox(*window, "PASSWORD:", define().DEF_INPUT_PASS_MAX, Keyboard::Password, y);
    for (EditBox* box : {m_id, m_password}) box->onEnded(bind(this, &MigrationScene::typed));
    m_decision = InputLib::addDecisionButton(*window, bind(this, &MigrationScene::decide));
    const Point middle{width() / 2, area().height - gap - window->height() / 2};
    placeMiddle(*this, std::move(window), middle);
}

void MigrationScene::typed()
{
    const int length = Str::getStringNum(m_password->text());
    m_decision->setEnabled(!m_id->text().empty() && length >= define().DEF_INPUT_PASS_MIN &&
                           length <= define().DEF_INPUT_PASS_MAX);
}

void MigrationScene::decide()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    showPopup(*this, {.lines = {"確定要開始進行繼承嗎？",
                                {"※進行繼承後，\n就無法在原來的設備遊玩原有的遊戲資料。", 14, Red}},
                      .yes = [this](Popup& popup) {
                          StillScene::push<MigrationUpdate>(popup, m_id->text(), m_password->text());
                      }});
}

void MigrationScene::goBack()
{
    changeTo(routes().title());
}

/*
 * Polls the publisher until it has approved first the kit and then the game, and takes the server
 * addresses from the second answer. m_check points to the question now open, and update() moves it
 * on: nothing asked, SDKVersionCheck, GameVersionCheck, then apply(). Any refusal ends in fail(),
 * which stops the polling for good and leaves only bears and a repeated message.
 */
#include "startup/TitleLoginScene.h"

#include <utility>

#include "core/Routes.h"
#include "core/StillScene.h"
#include "core/TesmirSettings.h"
#include "device/MessageBox.h"
#include "engine/data/Fill.h"
#include "engine/data/Json.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"
#include "engine/Random.h"
#include "startup/VersionCheckPopup.h"

using Vantrel::cObjectManager;

namespace {

constexpr float FadeSeconds = 0.25f;
constexpr float FlightSeconds = 0.5f;
constexpr float FullTurn = -360;

// All three or none; an empty one leaves the address that is there.
bool takeAddresses(const std::string& text)
{
    const Dictionary addresses = Json::parse(text);
    // Changes go into a copy that is written back only after all three keys were found. A missing
    // key at the end thus leaves the settings as they were.
    TesmirSettings settings = TesmirSettings::get();
    for (const auto& [key, address] :
         {std::pair("site", &settings.c_site_domain), std::pair("server", &settings.c_server_domain),
          std::pair("html", &settings.c_html_domain)}) {
        const Value* value = addresses.find(key);
        if (!value || !value->text()) return false;
        if (!value->text()->empty()) *address = *value->text();
    }
    TesmirSettings::get() = settings;
    return true;
}

}  // namespace

TitleLoginScene::TitleLoginScene()
{
    Random::reseedFromClock();
    if (!cObjectManager::get().InitializePlatformInformation()) {
        MessageBox::show("糟糕，事情有點不對勁兒",
                         "無法順利初始化遊戲\n請檢查目前網路狀態\n然後再重新啟動遊戲");
        // Without platform information update() is never scheduled, so the scene asks nothing and
        // stays as it is.
        return;
    }
    for (int count = 0; count < 30; ++count) fly(Bear::Brown);
    fly(Bear::Black);
    everyFrame(&TitleLoginScene::update, FadeSeconds);
}

void TitleLoginScene::ask(const Vantrel::Api& check)
{
    // Only the address is kept, and update() compares it to tell the two checks apart. Pass the
    // Vantrel constants themselves, never a local copy.
    m_check = &check;
    if (!cObjectManager::get().send(check)) fail();
}

void TitleLoginScene::update()
{
    if (!m_check) return ask(Vantrel::SDKVersionCheck);
    const Vantrel::Answer& answer = cObjectManager::get().answer(*m_check);
    if (answer.isSilent()) {
        // Silence is not a refusal: the same question goes out again and polling continues. The
        // exchange lets only the first silent round start the message timer, and the first real
        // answer stops it.
        cObjectManager::get().sendAgain(*m_check);
        // Whoever has no network is told so, while the game goes on asking.
        if (!std::exchange(m_isUnheard, true)) every(&TitleLoginScene::tellFailure, 10);
    }
    if (answer.isWaiting() || answer.isSilent()) return fly(Bear::Brown, FullTurn);
    if (std::exchange(m_isUnheard, false)) stop(&TitleLoginScene::tellFailure);
    if (!answer.isSuccess()) return fail();
    if (m_check == &Vantrel::SDKVersionCheck) return ask(Vantrel::GameVersionCheck);
    // Stopped before the answer is used, or the next round would apply it a second time.
    stop(&TitleLoginScene::update);
    apply(answer.values);
}

void TitleLoginScene::apply(const Dictionary& gameVersion)
{
    enum Stage { Live = 1, Outdated, Staging, StagingOutdated };
    // Stages count from 1, so 2 is Outdated and opens game_url, while 4 is StagingOutdated and
    // opens game_stage_url. Stage 3 reads its addresses from game_stage_data; every other number,
    // even an unknown one, reads game_data.
    const int64_t stage = gameVersion.number("stage");
    if (stage == Outdated || stage == StagingOutdated) {
        const std::string& url = gameVersion.text(stage == Outdated ? "game_url" : "game_stage_url");
        Director::get().replace(StillScene::over(*this, make<VersionCheckPopup>(url)));
    } else if (takeAddresses(gameVersion.text(stage == Staging ? "game_stage_data" : "game_data"))) {
        once(&TitleLoginScene::openTitle, 1);
    } else {
        fail();
    }
}

void TitleLoginScene::openTitle()
{
    Director::get().fadeTo(routes().title(), FadeSeconds);
}

void TitleLoginScene::fail()
{
    stop(&TitleLoginScene::update);
    fly(Bear::Black, FullTurn);
    every(&TitleLoginScene::flyBlackBear, 0.5f);
    every(&TitleLoginScene::tellFailure, 10);
}

void TitleLoginScene::tellFailure()
{
    MessageBox::show("初始化發生異常", "請檢查目前網路連線狀況。\n並且嘗試關閉應用程式後，重新開啟。");
}

void TitleLoginScene::fly(Bear bear, float degrees)
{
    auto sprite = Sprite::create(fill("Battle/Rush/Bear%d_1.png", int(bear)));
    // Starts and ends well outside the screen. On a screen 320 wide, a bear of 50 flies from -520
    // to 520, so it is in sight for only part of the half second.
    const float far = width() + 4 * sprite->width();
    // Drawn anew for the start and for the end, which makes the path slant.
    const auto height = [&] { return Random::below(int(this->height())) + sprite->height(); };
    sprite->setPosition(-far, height());
    sprite->run(Actions::sequence({Actions::together({Actions::moveTo(FlightSeconds, {far, height()}),
                                                      Actions::rotateBy(FlightSeconds, degrees)}),
                                   Actions::removeSelf()}));
    // The number of the bear is also its layer, so the black one (2) passes in front of the brown
    // ones (1).
    addChild(std::move(sprite), int(bear));
}

#include "startup/StartupRoutes.h"

#include "core/Routes.h"
#include "records/CampaignLib.h"
#include "records/LoginBonusLib.h"
#include "records/LoginCampaignLib.h"
#include "records/MissionLib.h"
#include "records/PresentBoxLib.h"
#include "startup/InitScene2.h"
#include "startup/LoginDownload.h"
#include "startup/MainteScene.h"
#include "startup/RegistSetNameScene.h"
#include "startup/TitleScene.h"
#include "startup/VersionCheckPopup.h"

void fillStartupRoutes()
{
    using enum Part::Need;
    Routes& all = routes();
    all.loginBonusParts = {
        {"login_bonus_data", Required, LoginBonusLib::writeData},
        {"campaign_data", Required, CampaignLib::writeData},
        {"campaign_item_data", Required, CampaignItemLib::writeData},
        {"user_present", Required, PresentBoxLib::writeData},
        {"login_campaign_data", Required, LoginCampaignLib::writeData},
        {"user_mission", Optional, MissionLib::writeMissionData},
    };
    all.start = [] { return Scene::with(make<InitScene2>()); };
    all.title = [] { return Scene::with(make<TitleScene>()); };
    all.login = [] { return Scene::with(make<LoginDownload>()); };
    all.nameRegistration = [] { return Scene::with(make<RegistSetNameScene>()); };
    all.maintenance = [] { return Scene::with(make<MainteScene>()); };
    all.newVersion = [](Layer& caller) { return StillScene::over(caller, make<VersionCheckPopup>()); };
    all.battleReturnLogin = [] { return Scene::with(make<LoginDownload>(true)); };
}

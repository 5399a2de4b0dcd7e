/*
 * Sets the shared id to 0, with a user agent to match, before the constants are requested, then
 * gives way to MigrationScene.
 */
#include "startup/MigrationDownload.h"

#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "engine/Director.h"
#include "startup/MigrationScene.h"

MigrationDownload::MigrationDownload() : RequestScene({.picture = "All/BG/Red.png"})
{
    share().ownId = 0;
    share().userAgent = ObjCMyStd::createUserAgent(0);
}

void MigrationDownload::done()
{
    Director::get().replace(Scene::with(make<MigrationScene>()));
}

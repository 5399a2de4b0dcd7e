/*
 * Holds one shared settings object, of which setServer overwrites all five addresses at once.
 */
#include "core/TesmirSettings.h"

#include "engine/PerRun.h"

TesmirSettings& TesmirSettings::get()
{
    static PerRun<TesmirSettings> settings;
    return *settings;
}

void TesmirSettings::setServer(const std::string& host)
{
    get() = {host, host, host + "/webview", host, host};
}

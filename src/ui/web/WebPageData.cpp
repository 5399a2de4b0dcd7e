/*
 * Builds full page addresses by putting a path behind a host name from TesmirSettings.
 */
#include "ui/web/WebPageData.h"

#include "core/TesmirSettings.h"

std::string _WebPageData::addressOf(const std::string& page)
{
    return fill("http://%s/%s", TesmirSettings::get().c_html_domain, page);
}

std::string accountPage()
{
    return fill("http://%s/app/login", TesmirSettings::get().c_account_domain);
}

/*
 * Joins the domain from the settings to a page's path, or to its detail path where there is one
 * and the number is not 0.
 */
#include "ui/WebPageData.h"

#include "core/TesmirSettings.h"
#include "engine/Fill.h"

std::string _WebPageData::address(uint32_t number) const
{
    const std::string page = fill(number && detail ? detail : path, number);
    return fill("http://%s/%s", TesmirSettings::get().c_html_domain, page);
}

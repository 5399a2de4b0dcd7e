#pragma once

#include "home/MenuPage.h"
#include "ui/web/WebPageData.h"

// A web page between the bars, opened from the external links.
class MenuWebScene final : public MenuPage {
public:
    explicit MenuWebScene(const _WebPageData& page);

private:
    void goBack() override;
};

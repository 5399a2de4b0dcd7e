#pragma once

#include <cstdint>
#include <string>

// A page of the game's web server, by its path there. %d takes a number.
struct _WebPageData {
    const char* path;
    // The page of one thing, by its number, where the other is about all of them.
    const char* detail = nullptr;
    // The title on the back bar, for a page of the menu.
    const char* label = nullptr;

    std::string address(uint32_t number = 0) const;
};

// All that the game shows.
namespace WebPages {

inline constexpr _WebPageData Info{"info/index.php", "info/detail.php?info_id=%d"};
inline constexpr _WebPageData Help{"menu/help/index.php", "menu/help/detail.php?id=%d"};
// For the player with this id.
inline constexpr _WebPageData Leaderboard{"menu/rank/index.php?own_id=%d"};
inline constexpr _WebPageData Maintenance{"mainte/index.php"};
// With 1 for phones that get terms of their own.
inline constexpr _WebPageData Agreement{"menu/rule/index.php?&tav=%d"};
inline constexpr _WebPageData Credit{"menu/credit/index.php", nullptr, "CreditLabel.png"};
inline constexpr _WebPageData Rule{"menu/rule/index.php", nullptr, "RuleLabel.png"};
inline constexpr _WebPageData Trading{"menu/trading/index.php", nullptr, "TradingLabel.png"};

}  // namespace WebPages

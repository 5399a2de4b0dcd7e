#pragma once

#include <concepts>
#include <string>

#include "engine/data/Fill.h"

// A page of the game's web server, by its path there. Each %d takes a number.
struct _WebPageData {
    const char* path;
    // The page of one thing, by its number, where the other is about all of them and has the number 0.
    const char* detail = nullptr;
    // The title on the back bar, for a page of the menu.
    const char* label = nullptr;

    template <std::integral... Numbers>
    std::string address(Numbers... numbers) const
    {
        const bool isOne = detail && (numbers || ...);
        return addressOf(fill(isOne ? detail : path, numbers...));
    }

private:
    static std::string addressOf(const std::string& page);
};

// The publisher's own page, where players see to their account.
std::string accountPage();

// All that the game shows.
namespace WebPages {

inline constexpr _WebPageData Info{"info/index.php", "info/detail.php?info_id=%d"};
inline constexpr _WebPageData Help{"menu/help/index.php", "menu/help/detail.php?id=%d"};
inline constexpr _WebPageData EventQuest{"event_quest/detail.php?id=%d"};
// What an event is about.
inline constexpr _WebPageData Event{"event/detail.php?id=%d"};
// How players stand in an event, and among them the one with this id.
inline constexpr _WebPageData EventRanking{"rank/index.php?event_id=%d&own_id=%d"};
// What a draw gives, by the number of its banner.
inline constexpr _WebPageData Draw{"gacha/detail.php?id=%d"};
// For the player with this id.
inline constexpr _WebPageData Leaderboard{"menu/rank/index.php?own_id=%d"};
inline constexpr _WebPageData Maintenance{"mainte/index.php"};
// What the places in an event's ranking earn, by the kind and the number of the event.
inline constexpr _WebPageData RankingReward{"event/ranking_reward_detail.php?event_flg=%d&event_id=%d"};
// What is in an event's box, with what this player has drawn: the player's id, the event's and the box's.
inline constexpr _WebPageData BoxPrizes{"event/gacha_detail.php?own_id=%d&event_id=%d&gacha_id=%d"};
// With 1 for phones that get terms of their own.
inline constexpr _WebPageData Agreement{"menu/rule/index.php?&tav=%d"};
inline constexpr _WebPageData Credit{"menu/credit/index.php", nullptr, "CreditLabel.png"};
inline constexpr _WebPageData Rule{"menu/rule/index.php", nullptr, "RuleLabel.png"};
inline constexpr _WebPageData Trading{"menu/trading/index.php", nullptr, "TradingLabel.png"};

}  // namespace WebPages

#include <algorithm>

#include "records/shop/AccountGradeLib.h"
#include "server/Handlers.h"

// The rank that players have by all they have bought.
namespace server {

namespace {

// The last grade that so much has earned, and the one after it.
struct Grades {
    Dictionary now, next;
};
Grades gradesFor(const Player& player)
{
    Grades grades;
    for (const auto& [id, grade] : player.realm.world.table("grades")) {
        grades.next = *grade.dictionary();
        if (grades.next.number("payment") > player.all_payment) return grades;
        grades.now = std::exchange(grades.next, {});
    }
    return grades;
}

// Perks are given in thousandths, and told as the game writes them.
Value describe(const Player& player, const Dictionary& grade, int64_t payment)
{
    AccountGradeData data{.name = grade.text("name"), .all_payment = int32_t(payment)};
    for (const auto& [kind, perk] : player.realm.world.table("perks")) {
        const auto param = int16_t(grade.number(kind));
        const float scale =
            toNumber(kind) == player.realm.define().DEF_ACCOUNT_GRADE_EFFECT_EXPLORE_TIME ? 10.0f : 1000.0f;
        if (param > 0)
            data.effect[int8_t(toNumber(kind))] = {perk.dictionary()->text("front"),
                                                   perk.dictionary()->text("back"), param / scale, param};
    }
    return writeRecord(data);
}

Value userAccountGrade(const Player& player)
{
    return describe(player, gradesFor(player).now, player.all_payment);
}

// What is still to be bought for it.
Value nextUserAccountGrade(const Player& player)
{
    const Dictionary next = gradesFor(player).next;
    return describe(player, next, std::max<int64_t>(0, next.number("payment") - player.all_payment));
}

}  // namespace

int32_t gradeFor(const World& world, int64_t payment)
{
    int64_t reached = 0;
    for (const auto& [id, grade] : world.table("grades"))
        if (grade.dictionary()->number("payment") <= payment) reached = toNumber(id);
    return int32_t(reached);
}

int16_t perkOf(const Player& player, int8_t perk)
{
    return int16_t(gradesFor(player).now.number(toText(int64_t{perk})));
}

extern const Feature grades{
    .parts = {{"user_account_grade", userAccountGrade}, {"next_user_account_grade", nextUserAccountGrade}},
};

}  // namespace server

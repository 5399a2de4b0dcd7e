/*
 * Decides who may be picked as base, as material or for sale, and with which label a character is
 * marked otherwise. Each use has an array of rules, a label with a test, which standingBy applies
 * to one character. The tests read the shared state in PickRules: the current picks, the base, the
 * whereabouts and the chance of success. A screen therefore has to update base and successPer
 * before it asks again.
 */
#include "growth/PickRules.h"

#include "core/DefineLib.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/PowerupLib.h"

namespace {

using enum ThumLabelLib::Label;
using Rule = StandingRule<PickRules, _CharaData>;

// Who goes for good is nobody who is needed elsewhere.
constexpr Rule Locked{
    Dimmed, [](auto& rules, auto& chara) { return chara.lock_flg != 0 && chara.u_id != rules.base.u_id; }};
constexpr Rule InMainParty{MainParty,
                           [](auto& rules, auto& chara) { return rules.where.isInMainParty(chara.u_id); }};
// Expeditions have two rules with labels of their own. This one is for those who are away;
// InIdleExpedition is the one that also decides which question CharaPickScreen asks.
constexpr Rule Away{NowExplore, [](auto& rules, auto& chara) { return rules.where.isAway(chara.u_id); }};
constexpr Rule InOtherParty{SubParty,
                            [](auto& rules, auto& chara) { return rules.where.isInOtherParty(chara.u_id); }};
constexpr Rule InIdleExpedition{
    AllExplore, [](auto& rules, auto& chara) { return rules.where.isInIdleExpedition(chara.u_id); }};
// Once the selection is full, everyone else is dimmed. Those already picked are exempt, so that
// they can still be taken back.
constexpr Rule TooMany{
    Dimmed, [](auto& rules, auto& chara) { return rules.picks.isFull() && !rules.picks.has(chara.u_id); }};

// Both conditions are needed: a character at level 50 of 50 can still be a base while its
// lv_limit_num is below the maximum, because a material may raise its last level.
constexpr Rule PowerupBase[] = {{LvMax, [](auto&, auto& chara) {
                                     return chara.lv >= chara.lv_max &&
                                            chara.lv_limit_num >= define().DEF_CHARA_LV_LIMIT_NUM;
                                 }}};
// A base at its last level only grows by those who break it.
constexpr Rule PowerupMaterial[] = {
    Locked, InMainParty, Away, InOtherParty, InIdleExpedition, TooMany, {LvMax, [](auto& rules, auto& chara) {
                                                                             // Applies only while the base is at its last level.
                                                                             // Materials already picked are exempt, as in
                                                                             // TooMany, so that they do not go off under the
                                                                             // player's hand.
                                                                             return rules.base.lv >=
                                                                                        rules.base.lv_max &&
                                                                                    !rules.picks.has(
                                                                                        chara.u_id) &&
                                                                                    !PowerupLib::breaksLimit(
                                                                                        rules.base, chara);
                                                                         }}};
constexpr Rule ArousalBase[] = {
    {LvShort, [](auto&, auto& chara) { return !ArousalLib::arousalReleaseCheck(chara); }}};
// Nobody more is needed once success is certain.
constexpr Rule ArousalMaterial[] = {
    Locked, InMainParty, Away, InOtherParty, InIdleExpedition, {Dimmed, [](auto& rules, auto& chara) {
                                                                    // At 99 the others remain open; from 100 on only
                                                                    // those already picked do.
                                                                    return rules.successPer >= 100 &&
                                                                           !rules.picks.has(chara.u_id);
                                                                }}};
// Nobody grows on a sale, so the base stays an empty record, and the exception that Locked makes
// for it has no effect.
constexpr Rule Sale[] = {Locked, InMainParty, Away, InOtherParty, InIdleExpedition};

}  // namespace

// The whole struct is passed on, so the tests see the picks and the base as they are at the time
// of the call.
Standing PickRules::asPowerupBase(const _CharaData& chara) const
{
    return standingBy(PowerupBase, *this, chara);
}
Standing PickRules::asPowerupMaterial(const _CharaData& chara) const
{
    return standingBy(PowerupMaterial, *this, chara);
}
Standing PickRules::asArousalBase(const _CharaData& chara) const
{
    return standingBy(ArousalBase, *this, chara);
}
Standing PickRules::asArousalMaterial(const _CharaData& chara) const
{
    return standingBy(ArousalMaterial, *this, chara);
}
Standing PickRules::forSale(const _CharaData& chara) const
{
    return standingBy(Sale, *this, chara);
}

/*
 * Gives the optional calls of a view empty bodies, so that a subclass overrides just those it can
 * show. None of them answers the battle, which matters for tellStory and openCutin, since the
 * battle stands still until those have gone.
 */
#include "battle/model/BattleView.h"

// A view need not show everything.
void BattleView::tellStory(const std::string&) {}
void BattleView::openCutin(int) {}
void BattleView::enemyStruck(int, int, int32_t, BattleLib::DamageType) {}
void BattleView::enemyStruckBySkill(int, int, int32_t, BattleLib::DamageType) {}
void BattleView::memberStruck(int, int, int32_t, bool) {}
void BattleView::partyStruck(std::span<const int>) {}
void BattleView::memberWounded(int, int32_t) {}
void BattleView::memberHealed(int, int32_t, bool) {}
void BattleView::memberEffect(int, int) {}
void BattleView::enemyEffect(int, int, int8_t) {}
void BattleView::passivesShown(int, const std::vector<int>&, bool) {}
void BattleView::memberMoved(int) {}
void BattleView::memberRefused(int) {}
void BattleView::enemyMoved(int) {}

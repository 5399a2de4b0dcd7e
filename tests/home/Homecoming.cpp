/*
 * Readies a player with downloads and a party, and puts up a new home screen at once through
 * applyChanges().
 */
#include "home/Homecoming.h"

Homecoming::Homecoming(Draws draws) : Visit(draws)
{
    giveDownloads();
    giveParty();
}

void Homecoming::comeHome()
{
    Director::get().replace(routes().home());
    Director::get().applyChanges();
}

void Homecoming::comeHome(const _UserBattleIncentive& reward)
{
    Director::get().replace(routes().homeAfterLogin(reward));
    Director::get().applyChanges();
}

/*
 * Gives the rush characters their common means: playing the body section by section, sending nodes
 * over the field, and delayed sounds. None of these goes through later(), so they do not count as
 * blows on their way.
 */
#include "battle/rush/BattleRushBaseLib.h"

#include "core/Sound.h"

BattleRushBaseLib::BattleRushBaseLib(const Loan& loan, BattleBGLib& ground, BattleEffectLib::Kind body)
    : BattleRushFight(loan), m_body(addChild(BattleEffectLib::create(body), 5)), m_ground(&ground)
{
}

void BattleRushBaseLib::act(const std::string& section, const std::string& then, Done done)
{
    m_body->start(section, [this, then, done = std::move(done)] {
        // The loop starts before done is called, so that done may replace it with another section.
        if (!then.empty()) m_body->repeat(then);
        if (done) done();
    });
}

void BattleRushBaseLib::fly(RefPtr<Node> thing, Point from, std::vector<RefPtr<Action>> way, int z)
{
    thing->setPosition(from);
    way.push_back(Actions::removeSelf());
    addChild(std::move(thing), z)->run(Actions::sequence(std::move(way)));
}

void BattleRushBaseLib::playLater(const char* sound, float delay)
{
    run(Actions::sequence(
        {Actions::delay(delay), Actions::call([sound](Node*) { Sound::playEffect(sound); })}));
}

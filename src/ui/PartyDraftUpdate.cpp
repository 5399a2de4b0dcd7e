/*
 * Sends a draft through the two functions its subclass hands over, drops it once the reply is read
 * or the player gives up, and then pops to the root scene.
 */
#include "ui/PartyDraftUpdate.h"

#include "engine/Director.h"

Request PartyDraftUpdate::request()
{
    return {m_path,
            m_read(),
            {{"user_party", Required, PartyLib::writePartyData},
             {"user_explore", Required, ExploreLib::writePartyData}},
            [this](const Dictionary&) {
                m_drop();
                return true;
            }};
}

void PartyDraftUpdate::done()
{
    Director::get().popToRoot();
}

void PartyDraftUpdate::giveUp()
{
    m_drop();
    Director::get().popToRoot();
}

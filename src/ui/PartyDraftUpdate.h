#pragma once

#include "core/RequestScene.h"
#include "records/ExploreLib.h"
#include "records/PartyLib.h"

// Sends the changes of parties that an editing screen has left as a draft, and closes down to the screen
// below. A player who gives up keeps the parties that the server knows.
class PartyDraftUpdate : public RequestScene {
protected:
    PartyDraftUpdate(std::string path, Dictionary (*read)(), bool (*drop)())
        : m_path(std::move(path)), m_read(read), m_drop(drop)
    {
    }

private:
    Request request() override;
    void done() override;
    void giveUp() override;

    std::string m_path;
    Dictionary (*m_read)();
    bool (*m_drop)();
};

class EditPartyUpdate final : public PartyDraftUpdate {
public:
    EditPartyUpdate() : PartyDraftUpdate("edit/set_party.php", PartyLib::readTempData, PartyLib::dropTempData)
    {
    }
};

class ExploreEditUpdate final : public PartyDraftUpdate {
public:
    ExploreEditUpdate()
        : PartyDraftUpdate("explore/set_party.php", ExploreLib::readTempData, ExploreLib::dropTempData)
    {
    }
};

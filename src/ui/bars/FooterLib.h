#pragma once

#include "engine/nodes/Menu.h"

// The bottom menu: the six main places of the game, with badges for what waits there. Before it leads
// anywhere it has parties that were edited and not yet sent stored by the server.
class FooterLib final : public Layer {
public:
    static RefPtr<FooterLib> create() { return make<FooterLib>(); }
    FooterLib();

private:
    void press(MenuItem* button);
};

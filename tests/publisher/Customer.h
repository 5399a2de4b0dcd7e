#pragma once

#include "device/Device.h"
#include "publisher/cObjectManager.h"
#include "tests/server/Visitor.h"

// A visitor whose phone asks through the publisher's kit.
class Customer : public Visitor {
public:
    Customer()
    {
        for (const auto& [method, text] : std::initializer_list<std::pair<const char*, const char*>>{
                 {"getOSVer", "5.1"}, {"getUIID", "phone"}, {"getIPAddress", "10.0.0.1"}})
            Device::provide(Device::Activity, method, "()Ljava/lang/String;",
                            [text = std::string(text)] { return text; });
    }

    const Vantrel::Answer& ask(const Vantrel::Api& api, const Dictionary& values = {})
    {
        EXPECT_TRUE(kit().send(api, values)) << api.path;
        EXPECT_TRUE(kit().answer(api).isWaiting());
        wait();
        return kit().answer(api);
    }
    // The answer to a reply that the server does not give by itself.
    const Vantrel::Answer& hear(const Vantrel::Api& api, const std::string& reply)
    {
        server().answerOnce(api.path + 1, reply);
        return ask(api);
    }
    static Vantrel::cObjectManager& kit() { return Vantrel::cObjectManager::get(); }
};

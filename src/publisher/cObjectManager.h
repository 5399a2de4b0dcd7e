#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/data/Dictionary.h"
#include "engine/web/HttpClient.h"
#include "publisher/Api.h"

namespace Vantrel {

// What has become of the last request of its kind.
struct Answer {
    static constexpr int Waiting = -11;
    static constexpr int NoResponse = -1;

    // How reading the reply went. Some come without a part of what they should tell.
    enum class Reading { Done, NoObject, Broken, Incomplete, NoList, Refused, Unknown };

    // The HTTP status, or one of the above.
    int status = Waiting;
    // 1 for success, or a code for what went wrong; the player has been told about that one.
    int succ = Waiting;
    // The members that the Api names. A list is the array "data".
    Dictionary values;
    // The server's own words about a failure.
    std::string errorMsg;
    // Why nothing came, or a whole reply that says no more than that a file is missing.
    std::string error;
    Reading reading = Reading::NoObject;

    bool isWaiting() const { return status == Waiting; }
    bool isSilent() const { return status == NoResponse; }
    bool isSuccess() const { return status == 200 && succ == 1; }
};

// The publisher's kit for accounts and payments. It speaks to the publisher's own server; who has sent a
// request looks at its answer until one is there:
//
//     auto& kit = Vantrel::cObjectManager::get();
//     if (!kit.send(Vantrel::FastLogin, kit.load(Vantrel::FastLogin))) ...
//     if (kit.answer(Vantrel::FastLogin).isSuccess()) ...
class cObjectManager {
public:
    static cObjectManager& get();
    cObjectManager() { InitializePlatformInformation(); }

    // Begins anew, at the server that the game was built for. False when the phone does not say all that
    // requests have to tell of it; nothing is sent then.
    bool InitializePlatformInformation();
    bool IsInnerDataReady() const;
    // Which kind of phone this is: 1 for iPhones, 2 for Android, 202 for one that pays by MyCard. Each has a
    // monthly card of its own, any other none.
    void SetOSType(int type);
    // Where payments by MyCard are made: 1 is Taiwan, 2 is Hong Kong. False for any other, which is none.
    bool SetMyCardArea(int area);

    // Values go out as they are given. A phone that has an account is not registered again. False when
    // nothing was sent.
    bool send(const Api& api, const Dictionary& values = {});
    // The same request as a text, address and all, for who sends it another way. "" where nothing would be
    // sent.
    std::string prepare(const Api& api, const Dictionary& values = {});
    // The same request once more, for one that got no response. Nothing is sent within a second of that.
    void sendAgain(const Api& api);
    const Answer& answer(const Api& api) { return m_exchanges[&api].answer; }

    // The phone's own account is there, with all its parts.
    bool IsFastRegisted() const;
    // The account that is on the phone. Does not exist without its file.
    Dictionary load(const Api& api) const;
    // Keeps an account, as a reply brought it unless another is given. False when a part of it is missing.
    bool save(const Api& api) { return save(api, answer(api).values); }
    bool save(const Api& api, const Dictionary& account) const;

    // The id by which the publisher knows this phone, and a password made of the phone's own id. That is no
    // secret: who knows the id can make it too. "" for a phone without an id.
    std::string CreateTesmirUUID() const;
    std::string CreateTesmirPWD();
    // Keeps the phone's id and the password, and takes them up again. False when that failed.
    bool SaveToFile() const { return save(PhoneInfo, m_known); }
    bool LoadFromFile();

private:
    struct Exchange {
        HttpRequest request;
        uint64_t transfer = 0;
        // When the last response came, or none, in clock ticks.
        int64_t endedAt = 0;
        Answer answer;
    };

    void transmit(const Api& api);
    void receive(const Api& api, const HttpResponse& response);
    void moveTo(const Dictionary& versionCheck);

    std::string m_site;
    // What requests say unless they are told otherwise.
    Dictionary m_known;
    std::map<const Api*, Exchange> m_exchanges;
};

}  // namespace Vantrel

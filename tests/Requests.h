#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "server/GameServer.h"

// What the game says over the wire, written by hand in requests.txt: a path and the text of its envelope. A
// value with a "~" is an example; any other is always the same. A number with a "~" at the end of a key
// stands for any others too. A path with several texts may say each.
namespace Requests {

// Without the "~".
inline Dictionary examples(const Dictionary& request)
{
    const auto plain = [](std::string text) { return text.erase(std::min(text.find('~'), text.size()), 1); };
    Dictionary said;
    for (const auto& [key, value] : request)
        if (const std::string* text = value.text())
            said.set(plain(key), plain(*text));
        else
            said.set(plain(key), examples(*value.dictionary()));
    return said;
}

inline std::vector<Dictionary> forPath(const std::string& path)
{
    static const std::string lines = "\n" + Files::read(TESTS_FOLDER "requests.txt").value();
    std::vector<Dictionary> texts;
    const std::string start = "\n" + path + " ";
    for (size_t at = 0; (at = lines.find(start, at)) != std::string::npos;) {
        at += start.size();
        texts.push_back(Json::parse(lines.substr(at, lines.find('\n', at) - at)));
    }
    return texts;
}

// The same keys, and the same values but for examples.
inline bool isLike(const Dictionary& text, const Dictionary& request)
{
    const auto fits = [](const DictionaryEntry& one, const DictionaryEntry& said) {
        const size_t example = one.key.find('~');
        const std::string number = said.key.substr(std::min(example, said.key.size()));
        if (one.key.substr(0, example) != said.key.substr(0, example) ||
            (example != one.key.npos && number != toText(toNumber(number))))
            return false;
        if (const Dictionary* group = one.value.dictionary())
            return said.value.dictionary() && isLike(*group, *said.value.dictionary());
        return (said.value.text() && one.value.text()->starts_with('~')) || one.value == said.value;
    };
    const auto isSaid = [&](const auto& one) {
        return std::ranges::any_of(request, [&](const auto& said) { return fits(one, said); });
    };
    const auto isMeant = [&](const auto& said) {
        return std::ranges::any_of(text, [&](const auto& one) { return fits(one, said); });
    };
    return std::ranges::all_of(text, isSaid) && std::ranges::all_of(request, isMeant);
}

// Nothing when a request reads as it should.
inline std::string findFault(const GameServer::Asked& asked)
{
    Dictionary request = asked.request;
    request.erase("own_id");
    const bool isRight = std::ranges::any_of(forPath(asked.path),
                                             [&](const Dictionary& text) { return isLike(text, request); });
    return isRight ? "" : "not in requests.txt: " + Json::write(request);
}

// Fails the test for whatever the server was asked that no honest game asks.
inline void check(GameServer& server)
{
    for (const std::string& refused : server.takeRefused()) ADD_FAILURE() << "refused: " << refused;
}

}  // namespace Requests

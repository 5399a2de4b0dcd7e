#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "server/GameServer.h"

// What the game says over the wire, written by hand in requests.txt: a path and the text of its envelope. A
// value with a "~" is an example; any other is always the same. A path with several texts may say each.
namespace Requests {

// Without the "~".
inline Dictionary examples(const Dictionary& request)
{
    Dictionary plain;
    for (const auto& [key, value] : request)
        if (const std::string* text = value.text())
            plain.set(key, text->starts_with('~') ? text->substr(1) : *text);
        else
            plain.set(key, examples(*value.dictionary()));
    return plain;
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
    const auto isSaid = [&](const auto& one) {
        const Value* said = request.find(one.key);
        if (!said) return false;
        if (one.value.dictionary())
            return said->dictionary() && isLike(*one.value.dictionary(), *said->dictionary());
        return (said->text() && one.value.text()->starts_with('~')) || one.value == *said;
    };
    return text.size() == request.size() && std::ranges::all_of(text, isSaid);
}

// Whether a request reads as it should. Paths without a text are left to the server.
inline bool isRight(const GameServer::Asked& asked)
{
    Dictionary request = asked.request;
    request.erase("own_id");
    const std::vector<Dictionary> texts = forPath(asked.path);
    return texts.empty() || !request.exists() ||
           std::ranges::any_of(texts, [&](const Dictionary& text) { return isLike(text, request); });
}

// Fails the test for whatever the server was asked that no honest game asks.
inline void check(GameServer& server)
{
    for (const std::string& refused : server.takeRefused()) ADD_FAILURE() << "refused: " << refused;
    for (const GameServer::Asked& asked : server.requests())
        if (!isRight(asked)) ADD_FAILURE() << asked.path << " says " << Json::write(asked.request);
}

}  // namespace Requests

#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/data/Dictionary.h"
#include "server/HttpServer.h"

namespace server {

// What is to go wrong, by path, each so many times. "*" stands for every path.
class Failures {
public:
    struct Failure {
        // A status, a word, or the name of a reply code.
        std::string what;
        // What is answered in place of everything else.
        std::string text;
        int times = 0;

        bool is(std::string_view word) const { return what == word; }
        // What is answered before the request is even looked at.
        std::optional<HttpAnswer> atOnce() const;
    };

    void add(const std::string& path, Failure failure) { m_failures[path] = std::move(failure); }
    void remove(const std::string& path) { m_failures.erase(path); }
    // Whatever the request asks to be spared of, it is.
    Failure take(const HttpAsk& ask, const Dictionary& request, bool isSealed);

private:
    std::map<std::string, Failure> m_failures;
};

}  // namespace server

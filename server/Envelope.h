#pragma once

#include <string>
#include <string_view>

#include "device/Rsa.h"
#include "engine/data/Dictionary.h"

namespace server {

// Replies have arrays, which requests have not. All values leave as texts, but those of the keys given here,
// which are written as the numbers they are.
std::string toJson(const Dictionary& dictionary, std::initializer_list<std::string_view> numbers = {});

// The form in which requests come and replies go: a text, and the proof of who wrote it.
class Envelope {
public:
    explicit Envelope(PrivateKey key) : m_key(std::move(key)) {}

    // Does not exist when the proof is missing or belongs to another text.
    Dictionary open(std::string_view body) const;
    // Dishonestly: with the proof of another text.
    std::string seal(std::string_view text, bool honestly = true) const;
    std::string publicKey() const { return m_key.publicDer(); }

private:
    PrivateKey m_key;
};

}  // namespace server

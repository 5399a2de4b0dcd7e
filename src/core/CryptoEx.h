#pragma once

#include <string>
#include <string_view>

#include "engine/data/Dictionary.h"

// The envelope in which requests and replies travel: "data", their JSON text, and "h", its digest, encrypted
// for the server or signed by it. The phone does both with the public key that comes with the app.
namespace CryptoEx {

// Does not exist while the phone has no key.
Dictionary createRSADictionary(const Dictionary& request);
// Whether the server has signed this reply.
bool verify(std::string_view reply, std::string_view signature);

}  // namespace CryptoEx

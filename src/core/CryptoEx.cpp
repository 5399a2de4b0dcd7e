/*
 * Packs requests into signed-for envelopes and checks replies, with the RSA work done on the phone
 * through Device::call. Both functions first pass hasKey(), and both hand over only the MD5 of the
 * text, not the text itself.
 */
#include "core/CryptoEx.h"

#include "device/Device.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/PerRun.h"

namespace {

// The phone keeps a key once it has it.
struct Key {
    bool isLoaded = Device::call(Device::Activity, "loadPublicKey", "(Ljava/lang/String;)Z", false,
                                 Files::find("public_key.der"));
};

bool hasKey()
{
    static PerRun<Key> key;
    // A fresh Key runs the load again, so a failure is not remembered: each call retries until one
    // succeeds.
    if (!key->isLoaded) *key = {};
    return key->isLoaded;
}

}  // namespace

Dictionary CryptoEx::createRSADictionary(const Dictionary& request)
{
    if (!hasKey()) return Dictionary::none();
    std::string text = Json::write(request);
    std::string digest =
        Device::call(Device::Activity, "encrypt", "([B)[B", std::string(), Digest::md5(text));
    return {{"data", Digest::base64Encode(text)}, {"h", Digest::base64Encode(digest)}};
}

bool CryptoEx::verify(std::string_view reply, std::string_view signature)
{
    if (!hasKey()) return false;
    auto length = static_cast<size_t>(Device::call(Device::Activity, "getPublicKeyBlockSize", "()I", 0));
    // With a block of 128 bytes, a signature of 130 is cut to its first 128, and one of 127 is
    // refused.
    if (length == 0 || signature.size() < length) return false;
    return Device::call(Device::Activity, "verify", "([B[B)Z", false, Digest::md5(reply),
                        std::string(signature.substr(0, length)));
}

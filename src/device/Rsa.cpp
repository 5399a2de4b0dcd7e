/*
 * Wraps OpenSSL's RSA keys in two classes that hold them by shared pointer, so copies of an object
 * use the same key. Keys that are read or generated pass through rsaOnly(), and a key object is
 * made from a file or from DER only when that gave a result. encrypt() and decrypt() share
 * throughOaep() and so agree on padding and digest; sign() and verify() agree on SHA-256. Failures
 * come back as nothing, an empty string or false.
 */
#include "device/Rsa.h"

#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

#include <cassert>

#include "engine/data/Files.h"

namespace {

constexpr int KeyBits = 2048;

using Context = std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)>;
using DigestContext = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* raw(std::string_view bytes)
{
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

// Takes ownership before it looks at the type, so a key of another kind is freed on return. A null
// key, as a failed parse gives, comes back as null.
std::shared_ptr<EVP_PKEY> rsaOnly(EVP_PKEY* key)
{
    std::shared_ptr<EVP_PKEY> owned(key, EVP_PKEY_free);
    return key && EVP_PKEY_get_base_id(key) == EVP_PKEY_RSA ? owned : nullptr;
}

template <class Write>
std::string toDer(EVP_PKEY* key, Write write)
{
    // Given a null pointer, the i2d functions allocate the buffer themselves, and the caller must
    // free it. On failure the size is not positive and the result is an empty string.
    unsigned char* bytes = nullptr;
    int size = write(key, &bytes);
    std::string der(reinterpret_cast<const char*>(bytes), size > 0 ? size : 0);
    OPENSSL_free(bytes);
    return der;
}

// One block through the encryption or the decryption, which are called alike.
template <class Start, class Run>
std::optional<std::string> throughOaep(EVP_PKEY* key, std::string_view bytes, Start start, Run run)
{
    Context context(EVP_PKEY_CTX_new(key, nullptr), EVP_PKEY_CTX_free);
    // The size goes in as the room available, 256 bytes for a 2048-bit key, and comes back as the
    // bytes written. A decrypted text is shorter than the block, hence the resize at the end.
    std::string result(EVP_PKEY_get_size(key), '\0');
    size_t size = result.size();
    // The operation must be started before its padding and digest can be set.
    if (start(context.get()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_OAEP_PADDING) <= 0 ||
        EVP_PKEY_CTX_set_rsa_oaep_md(context.get(), EVP_sha256()) <= 0 ||
        run(context.get(), reinterpret_cast<unsigned char*>(result.data()), &size, raw(bytes),
            bytes.size()) <= 0)
        return std::nullopt;
    result.resize(size);
    return result;
}

}  // namespace

std::optional<PublicKey> PublicKey::fromDer(std::string_view der)
{
    // d2i_PUBKEY moves the pointer it is given past what it has read, so it gets a local one.
    const unsigned char* at = raw(der);
    auto key = rsaOnly(d2i_PUBKEY(nullptr, &at, static_cast<long>(der.size())));
    return key ? std::optional(PublicKey(key)) : std::nullopt;
}

std::optional<PublicKey> PublicKey::fromFile(const std::string& fullPath)
{
    auto der = Files::read(fullPath);
    return der ? fromDer(*der) : std::nullopt;
}

// With a 2048-bit key OAEP leaves room for 256 - 2 * 32 - 2 = 190 bytes; 191 already fail.
std::string PublicKey::encrypt(std::string_view bytes) const
{
    return throughOaep(m_key.get(), bytes, EVP_PKEY_encrypt_init, EVP_PKEY_encrypt).value_or("");
}

bool PublicKey::verify(std::string_view bytes, std::string_view signature) const
{
    DigestContext context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // A wrong signature gives 0 and an error may give a negative number, so the test must be for
    // more than 0.
    return EVP_DigestVerifyInit(context.get(), nullptr, EVP_sha256(), nullptr, m_key.get()) > 0 &&
           EVP_DigestVerify(context.get(), raw(signature), signature.size(), raw(bytes), bytes.size()) > 0;
}

size_t PublicKey::blockSize() const
{
    return EVP_PKEY_get_size(m_key.get());
}

PrivateKey PrivateKey::generate()
{
    PrivateKey key(rsaOnly(EVP_RSA_gen(KeyBits)));
    assert(key.m_key);
    return key;
}

std::optional<PrivateKey> PrivateKey::fromFile(const std::string& fullPath)
{
    auto der = Files::read(fullPath);
    if (!der) return std::nullopt;
    const unsigned char* at = raw(*der);
    auto key = rsaOnly(d2i_AutoPrivateKey(nullptr, &at, static_cast<long>(der->size())));
    return key ? std::optional(PrivateKey(key)) : std::nullopt;
}

bool PrivateKey::save(const std::string& fullPath) const
{
    return Files::write(fullPath, toDer(m_key.get(), i2d_PrivateKey));
}

std::optional<std::string> PrivateKey::decrypt(std::string_view block) const
{
    return throughOaep(m_key.get(), block, EVP_PKEY_decrypt_init, EVP_PKEY_decrypt);
}

std::string PrivateKey::sign(std::string_view bytes) const
{
    DigestContext context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    std::string signature(EVP_PKEY_get_size(m_key.get()), '\0');
    size_t size = signature.size();
    if (EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, m_key.get()) <= 0 ||
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &size, raw(bytes),
                       bytes.size()) <= 0)
        size = 0;
    signature.resize(size);
    return signature;
}

std::string PrivateKey::publicDer() const
{
    return toDer(m_key.get(), i2d_PUBKEY);
}

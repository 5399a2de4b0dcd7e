#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

using EVP_PKEY = struct evp_pkey_st;

// The half of a key pair that everyone may have: encrypts what only the owner of the other half can read, and
// tells what that owner has signed. Keys may be shared by threads.
class PublicKey {
public:
    // Nothing when the bytes are no RSA key.
    static std::optional<PublicKey> fromDer(std::string_view der);
    static std::optional<PublicKey> fromFile(const std::string& fullPath);

    // OAEP with SHA-256; "" when the bytes are too many for one block.
    std::string encrypt(std::string_view bytes) const;
    // PKCS#1 v1.5 with SHA-256.
    bool verify(std::string_view bytes, std::string_view signature) const;
    // The length of an encrypted block and of a signature.
    size_t blockSize() const;

private:
    explicit PublicKey(std::shared_ptr<EVP_PKEY> key) : m_key(std::move(key)) {}
    std::shared_ptr<EVP_PKEY> m_key;
};

// The server's half.
class PrivateKey {
public:
    static PrivateKey generate();
    static std::optional<PrivateKey> fromFile(const std::string& fullPath);
    // Readable by its owner alone.
    bool save(const std::string& fullPath) const;

    // Nothing when the block was not made for this key.
    std::optional<std::string> decrypt(std::string_view block) const;
    std::string sign(std::string_view bytes) const;
    // The public half, as PublicKey reads it.
    std::string publicDer() const;

private:
    explicit PrivateKey(std::shared_ptr<EVP_PKEY> key) : m_key(std::move(key)) {}
    std::shared_ptr<EVP_PKEY> m_key;
};

/*
 * Checks that a private key and its public half fit together for encrypting and signing, also
 * after the key has been through a file.
 */
#include "device/Rsa.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/data/Files.h"

TEST(Rsa, BothHalvesUnderstandEachOther)
{
    std::string path = testing::TempDir() + "rsa." + std::to_string(getpid());
    PrivateKey made = PrivateKey::generate();
    ASSERT_TRUE(made.save(path));
    auto server = PrivateKey::fromFile(path);
    auto game = PublicKey::fromDer(made.publicDer());
    ASSERT_TRUE(server && game);

    EXPECT_EQ(server->decrypt(game->encrypt("secret")), "secret");
    EXPECT_EQ(server->decrypt(std::string(game->blockSize(), 'x')), std::nullopt);
    // Padding takes room in the block, so a text that fills all of it can't be encrypted and gives
    // an empty string.
    EXPECT_EQ(game->encrypt(std::string(game->blockSize(), 'x')), "");

    std::string signature = server->sign("said");
    EXPECT_EQ(signature.size(), game->blockSize());
    EXPECT_TRUE(game->verify("said", signature));
    EXPECT_FALSE(game->verify("never said", signature));
    EXPECT_FALSE(game->verify("said", signature.substr(1)));

    EXPECT_FALSE(PublicKey::fromFile(path));
    EXPECT_FALSE(PublicKey::fromDer("rubbish"));
    Files::remove(path);
}

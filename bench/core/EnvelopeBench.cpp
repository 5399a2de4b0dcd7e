/*
 * Sets each envelope operation beside a bare one that does only the encoding, digest and key work
 * on the same data, so that the difference is the price of JSON and wrapping. All four share one
 * set of keys, made on first use, whose public half also lies in a file below the asset root.
 */
#include <benchmark/benchmark.h>

#include "core/CryptoEx.h"
#include "device/Desktop.h"
#include "device/Rsa.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "tests/engine/TemporaryFolder.h"

// What the envelopes of requests and replies cost beside the arithmetic in them: RSA, MD5 and base64.
namespace {

struct Keys {
    Keys()
    {
        Files::setAssetRoot(folder.path());
        Files::write(folder.path() + "public_key.der", server.publicDer());
    }

    TemporaryFolder folder;
    Desktop phone{Desktop::Mode::Scripted};
    // The order of the members matters: the game's key is derived from the server's, and the
    // constructor's body, which writes the file, runs after all of them exist.
    PrivateKey server = PrivateKey::generate();
    PublicKey game = *PublicKey::fromDer(server.publicDer());
};

Keys& keys()
{
    static Keys keys;
    return keys;
}

// A battle's result has some kilobytes.
Dictionary request()
{
    Dictionary request;
    for (int i = 0; i < 200; ++i) request.set("value" + std::to_string(i), i * i);
    return request;
}

void buildEnvelope(benchmark::State& state)
{
    // Called for its effect: the key file has to be in place before CryptoEx encrypts, and making
    // the keys stays out of the timing.
    keys();
    Dictionary body = request();
    for (auto _ : state) benchmark::DoNotOptimize(Json::write(CryptoEx::createRSADictionary(body)));
}

void buildArithmetic(benchmark::State& state)
{
    std::string text = Json::write(request());
    for (auto _ : state) {
        benchmark::DoNotOptimize(Digest::base64Encode(text));
        benchmark::DoNotOptimize(Digest::base64Encode(keys().game.encrypt(Digest::md5(text))));
    }
}

// A login brings replies of some hundred kilobytes.
struct Reply {
    // Each field is built from those above it. The 200,000 bytes become 266,668 characters of
    // base64, while the signature covers the MD5 of the plain text, not of its encoded form.
    std::string text = std::string(200'000, 'x');
    std::string data = Digest::base64Encode(text);
    std::string signature = Digest::base64Encode(keys().server.sign(Digest::md5(text)));
    std::string envelope = Json::write({{"data", data}, {"h", signature}});
};

void checkReply(benchmark::State& state)
{
    Reply reply;
    for (auto _ : state) {
        Dictionary envelope = Json::parse(reply.envelope);
        std::string text = Digest::base64Decode(envelope.text("data"));
        if (!CryptoEx::verify(text, Digest::base64Decode(envelope.text("h")))) state.SkipWithError("refused");
    }
}

void checkArithmetic(benchmark::State& state)
{
    Reply reply;
    for (auto _ : state) {
        std::string text = Digest::base64Decode(reply.data);
        std::string signature = Digest::base64Decode(reply.signature);
        if (!keys().game.verify(Digest::md5(text), signature)) state.SkipWithError("refused");
    }
}

BENCHMARK(buildEnvelope);
BENCHMARK(buildArithmetic);
BENCHMARK(checkReply);
BENCHMARK(checkArithmetic);

}  // namespace

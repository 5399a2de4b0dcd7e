/*
 * Turns dictionaries into JSON and wraps texts in signed envelopes. A reply passes through toJson,
 * which drives a Writer recursively over nested dictionaries and arrays, and then through seal; a
 * request comes in through open, which checks its proof before parsing the text inside.
 */
#include "server/Envelope.h"

#include <rapidjson/writer.h>

#include <algorithm>

#include "engine/data/Digest.h"
#include "engine/data/Json.h"

namespace server {

namespace {

class Writer {
public:
    explicit Writer(std::initializer_list<std::string_view> numbers) : m_numbers(numbers) {}

    void write(const Dictionary& dictionary)
    {
        m_writer.StartObject();
        for (const auto& [key, value] : dictionary) {
            m_writer.Key(key.data(), rapidjson::SizeType(key.size()));
            const bool isNumber = std::ranges::find(m_numbers, key) != m_numbers.end();
            // The names hold at every depth, since nested dictionaries come through here too.
            // RawValue copies the text without quotes or checks, so a key listed in m_numbers must
            // hold a valid JSON number: "12" leaves as 12.
            if (isNumber && value.text())
                m_writer.RawValue(value.text()->data(), value.text()->size(), rapidjson::kNumberType);
            else
                write(value);
        }
        m_writer.EndObject();
    }

    std::string text() const { return {m_buffer.GetString(), m_buffer.GetSize()}; }

private:
    void write(const Value& value)
    {
        if (const std::string* text = value.text()) m_writer.String(text->data(), text->size());
        // Many a server writes an empty dictionary as an empty array, and the game has to bear it.
        static const Array none;
        const Dictionary* dictionary = value.dictionary();
        if (dictionary && !dictionary->empty()) write(*dictionary);
        if (const Array* array = dictionary && dictionary->empty() ? &none : value.array()) {
            m_writer.StartArray();
            for (const Value& element : *array) write(element);
            m_writer.EndArray();
        }
    }

    // Only a view of the caller's array, which lasts because a Writer does not outlive the call of
    // toJson.
    std::initializer_list<std::string_view> m_numbers;
    rapidjson::StringBuffer m_buffer;
    rapidjson::Writer<rapidjson::StringBuffer> m_writer{m_buffer};
};

}  // namespace

std::string toJson(const Dictionary& dictionary, std::initializer_list<std::string_view> numbers)
{
    Writer writer(numbers);
    writer.write(dictionary);
    return writer.text();
}

Dictionary Envelope::open(std::string_view body) const
{
    const Dictionary envelope = Json::parse(body);
    const std::string text = Digest::base64Decode(envelope.text("data"));
    // The proof is the encrypted MD5 of the decoded text, so the text is parsed only when both
    // digests agree.
    if (m_key.decrypt(Digest::base64Decode(envelope.text("h"))) != Digest::md5(text))
        return Dictionary::none();
    return Json::parse(text);
}

std::string Envelope::seal(std::string_view text, bool honestly) const
{
    // Even the dishonest proof is well formed, so only the comparison of digests can fail.
    const std::string proof = m_key.sign(Digest::md5(honestly ? text : "another text"));
    return toJson({{"data", Digest::base64Encode(text)}, {"h", Digest::base64Encode(proof)}});
}

}  // namespace server

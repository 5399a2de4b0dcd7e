/*
 * Keeps five dictionaries in one property list file. The constructor fills them from it and save()
 * writes them all back, both by the same table of names. A new phone exists in memory only until
 * save() is called.
 */
#include "server/Accounts.h"

#include <random>

#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"

namespace server {

namespace {

// The names are the keys in the file: under a changed name, what was kept before is no longer
// found.
constexpr std::pair<const char*, Dictionary Accounts::*> Parts[] = {{"phones", &Accounts::phones},
                                                                    {"orders", &Accounts::orders},
                                                                    {"cards", &Accounts::cards},
                                                                    {"members", &Accounts::members},
                                                                    {"codes", &Accounts::codes}};

}  // namespace

Accounts::Accounts(std::string file) : m_file(std::move(file))
{
    const Dictionary kept = PropertyList::parse(Files::read(m_file).value_or(""));
    for (const auto& [name, part] : Parts)
        if (kept.has(name)) this->*part = kept.dictionary(name);
}

bool Accounts::save() const
{
    Dictionary kept;
    for (const auto& [name, part] : Parts) kept.set(name, this->*part);
    return Files::write(m_file, PropertyList::write(kept));
}

Dictionary Accounts::addPhone()
{
    constexpr int FirstPlayer = 100'000'001;
    // With three phones the next is 100000004. This gives new ids only as long as no phone is
    // removed.
    const std::string uid = std::to_string(FirstPlayer + phones.size());
    const Dictionary account{{"fast_id", secret()}, {"sign", secret()}, {"uid", uid}};
    phones.set(uid, account);
    return account;
}

std::string Accounts::secret()
{
    std::random_device chance;
    std::string bytes;
    // The numbers differ in length; the digest does not.
    for (int count = 0; count < 8; ++count) bytes += std::to_string(chance());
    return Digest::md5(bytes);
}

}  // namespace server

#include "server/Accounts.h"

#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"

namespace server {

namespace {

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

}  // namespace server

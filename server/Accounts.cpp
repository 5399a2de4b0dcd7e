#include "server/Accounts.h"

#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"

namespace server {

Accounts::Accounts(std::string file) : m_file(std::move(file))
{
    const Dictionary kept = PropertyList::parse(Files::read(m_file).value_or(""));
    if (!kept.exists()) return;
    phones = kept.dictionary("phones");
    orders = kept.dictionary("orders");
    cards = kept.dictionary("cards");
}

bool Accounts::save() const
{
    return Files::write(m_file,
                        PropertyList::write({{"phones", phones}, {"orders", orders}, {"cards", cards}}));
}

}  // namespace server

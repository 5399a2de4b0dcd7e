#include "art/Looks.h"

#include <map>

Look lookNamed(const std::string& name)
{
    static const std::map<std::string, Look> looks = {
        {"button", Looks::button}, {"tile", Looks::tile},       {"window", Looks::window},
        {"ribbon", Looks::ribbon}, {"caption", Looks::caption}, {"digits", Looks::digits},
        {"bar", Looks::bar},       {"plate", Looks::plate},     {"badge", Looks::badge},
        {"empty", Looks::empty},   {"icon", Looks::icon},       {"scene", Looks::scene},
        {"wall", Looks::wall},     {"seal", Looks::seal},
    };
    auto found = looks.find(name);
    return found == looks.end() ? nullptr : found->second;
}

#include "art/Looks.h"

#include <cstdio>
#include <map>

Look lookNamed(const std::string& name)
{
    static const std::map<std::string, Look> looks = {
        {"button", Looks::button},
        {"tile", Looks::tile},
        {"window", Looks::window},
        {"ribbon", Looks::ribbon},
        {"caption", Looks::caption},
        {"digits", Looks::digits},
        {"bar", Looks::bar},
        {"plate", Looks::plate},
        {"badge", Looks::badge},
        {"empty", Looks::empty},
        {"icon", Looks::icon},
        {"scene", Looks::scene},
        {"wall", Looks::wall},
        {"seal", Looks::seal},
        {"stamp", Looks::stamp},
        {"shade", Looks::shade},
        {"laurel", Looks::laurel},
        {"light", Looks::light},
        {"thumbBack", Looks::thumbBack},
        {"thumbFrame", Looks::thumbFrame},
        {"mark", Looks::mark},
        {"glow", Looks::glow},
        {"part", Looks::part},
        {"weapon", Looks::weapon},
        {"weaponThumb", Looks::weaponThumb},
        {"slash", Looks::slash},
        {"monster", Looks::monster},
        {"figure", Looks::figure},
        {"fill", Looks::fill},
        {"stand", Looks::stand},
        {"logo", Looks::logo},
        {"rule", Looks::rule},
        {"drum", Looks::drum},
    };
    auto found = looks.find(name);
    return found == looks.end() ? nullptr : found->second;
}

void draw(Canvas& canvas, const Recipe& recipe)
{
    if (Look look = lookNamed(recipe.look())) look(canvas, recipe);
    for (const Recipe& part : recipe.parts) {
        Size size = part.size.height > 0 ? part.size : canvas.size();
        Point at;
        std::sscanf(part.option("at").c_str(), "%f,%f", &at.x, &at.y);
        Canvas layer(int(size.width), int(size.height));
        draw(layer, part);
        canvas.paint(layer, {1, 0, 0, 1, at.x, at.y}, part.number("alpha", 1));
    }
}

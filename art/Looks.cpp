/*
 * Turns a recipe into a picture. draw looks up the function for the recipe's look by name and lets
 * it paint, then draws the recipe's parts in the same way on layers of their own and lays them on
 * top, part within part. Fading and the frame come last. A runtime_error from a part travels up
 * and gathers the line of each part it passes.
 */
#include "art/Looks.h"

#include <cstdio>
#include <map>
#include <stdexcept>

#include "art/Palette.h"

// Gives nullptr for an unknown name, which draw turns into an error. The table is built at the
// first call and kept.
Look lookNamed(const std::string& name)
{
    // clang-format off
    static const std::map<std::string, Look> looks = {
        {"badge", Looks::badge},
        {"bar", Looks::bar},
        {"beast", Looks::beast},
        {"breath", Looks::breath},
        {"button", Looks::button},
        {"caption", Looks::caption},
        {"corner", Looks::corner},
        {"crest", Looks::crest},
        {"crystal", Looks::crystal},
        {"digits", Looks::digits},
        {"drum", Looks::drum},
        {"empty", Looks::empty},
        {"figure", Looks::figure},
        {"fill", Looks::fill},
        {"glow", Looks::glow},
        {"hollow", Looks::hollow},
        {"icon", Looks::icon},
        {"laurel", Looks::laurel},
        {"library", Looks::library},
        {"light", Looks::light},
        {"logo", Looks::logo},
        {"mark", Looks::mark},
        {"monster", Looks::monster},
        {"mood", Looks::mood},
        {"near", Looks::near},
        {"part", Looks::part},
        {"pennant", Looks::pennant},
        {"pillar", Looks::pillar},
        {"plate", Looks::plate},
        {"ribbon", Looks::ribbon},
        {"rule", Looks::rule},
        {"scene", Looks::scene},
        {"seal", Looks::seal},
        {"shade", Looks::shade},
        {"shard", Looks::shard},
        {"slash", Looks::slash},
        {"stamp", Looks::stamp},
        {"stand", Looks::stand},
        {"terrace", Looks::terrace},
        {"thing", Looks::thing},
        {"thumbBack", Looks::thumbBack},
        {"thumbFrame", Looks::thumbFrame},
        {"tile", Looks::tile},
        {"wall", Looks::wall},
        {"weapon", Looks::weapon},
        {"weaponThumb", Looks::weaponThumb},
        {"window", Looks::window},
    };
    // clang-format on
    auto found = looks.find(name);
    return found == looks.end() ? nullptr : found->second;
}

namespace {

// Over so many pixels above the lower edge.
void fadeOut(Canvas& canvas, float height)
{
    const Size size = canvas.size();
    // The other three sides lie far outside, so the blur bites into the lower edge alone: at
    // height 60 on a canvas 400 high the kept part ends at 370, blurred by 20.
    const Rect kept{-height, -height, size.width + 2 * height, size.height + height / 2};
    canvas.keep(Mask(Path::rect(kept)).blurred(height / 3));
}

}  // namespace

void draw(Canvas& canvas, const Recipe& recipe)
{
    const Look look = lookNamed(recipe.look());
    if (!look) throw std::runtime_error("no look " + recipe.look());
    look(canvas, recipe);
    for (const Recipe& part : recipe.parts) {
        Size size = part.size.height > 0 ? part.size : canvas.size();
        Point at;
        std::sscanf(part.option("at").c_str(), "%f,%f", &at.x, &at.y);
        Canvas layer(int(size.width), int(size.height));
        try {
            draw(layer, part);
        } catch (const std::runtime_error& wrong) {
            throw std::runtime_error("line " + std::to_string(part.line) + ": " + wrong.what());
        }
        canvas.paint(layer, {1, 0, 0, 1, at.x, at.y}, part.number("alpha", 1));
    }
    // After the parts, so that they fade too, and before the frame, which stays whole.
    if (float height = recipe.number("fade", 0)) fadeOut(canvas, height);
    if (!recipe.option("frame").empty()) drawFrame(canvas, recipe.color("frame", Palette::Gold));
}

/*
 * Turns recipes into pictures of big enemies and of the fire they breathe. For a beast, the kind
 * picks both a skeleton and a drawing method, the part names are checked against the skeleton, and
 * the parts are then drawn in the order given. The fire is one frame of a loop, worked out from
 * the frame's number alone. Unknown kinds and parts throw before anything is painted.
 */
#include "art/Beast.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "art/Skeleton.h"

void Looks::beast(Canvas& canvas, const Recipe& recipe)
{
    static const std::map<std::string, void (Beast::*)(const std::string&) const> kinds = {
        {"bear", &Beast::bear},
        {"dragon", &Beast::dragon},
        {"golem", &Beast::golem},
        {"snake", &Beast::snake},
    };
    const auto kind = kinds.find(recipe.kind());
    if (kind == kinds.end()) throw std::runtime_error("no beast " + recipe.kind());
    const std::span<const Bone> bones = skeletonNamed(recipe.kind());
    std::vector<const Bone*> parts;
    std::stringstream names(recipe.kind(1, "?"));
    // Names are joined by '+', as in "arm_l+hand_l". Their order is the order of drawing, so a
    // later part covers an earlier one.
    for (std::string name; std::getline(names, name, '+');) {
        const auto bone = std::ranges::find(bones, std::string_view(name), &Bone::name);
        if (bone == bones.end()) throw std::runtime_error("no part " + name);
        parts.push_back(&*bone);
    }
    // A little smaller, so that outlines find room in the picture.
    const Point middle = parts.back()->place.middle();
    const float size = 0.96f * recipe.number("zoom", 1);
    // Scales, then moves the middle of that part to the middle of the canvas. With size 0.96, a
    // width of 200 and middle.x 50 the shift is 100 - 48 = 52, and 50 * 0.96 + 52 is 100 again.
    Pen pen(canvas, {size, 0, 0, size, canvas.size().width / 2 - middle.x * size,
                     canvas.size().height / 2 - middle.y * size});
    const Beast beast(pen, recipe.color("color", Palette::Gray), recipe.color("eyes", Palette::Gold));
    for (const Bone* part : parts) (beast.*kind->second)(part->name);
}

void Looks::breath(Canvas& canvas, const Recipe& recipe)
{
    const Color color = colorNamed(recipe.kind(0, "amber"));
    // The share of the loop that has passed: frame 3 of 12 gives 0.25.
    const float frames = float(std::atoi(recipe.kind(2, "1").c_str())),
                time = float(std::atoi(recipe.kind(1, "1").c_str())) / frames;
    const Size size = canvas.size();
    const Point from{size.width, size.height * 0.1f}, way{-size.width * 0.86f, size.height * 0.66f};
    // The fixed seed gives each frame the same tongues, so they move on from frame to frame
    // instead of jumping about.
    std::mt19937 random(5);
    auto chance = [&](float least, float most) {
        return std::uniform_real_distribution<float>(least, most)(random);
    };
    for (int i = 0; i < 110; ++i) {
        // Each tongue runs its way again and again; the first have far to go, the last die away.
        const float start = chance(0, 1), off = chance(-1, 1), big = chance(0.6f, 1),
                    at = std::fmod(start + time * 2, 1.0f);
        // At time 0.25 nothing is farther than 0.8 of the way; at time 0.9 nothing is nearer than
        // 0.6.
        if (at > time * 3.2f || at < (time - 0.7f) * 3) continue;
        const Point place = from + way * at + Point{off * 0.4f, off} * (size.height * 0.26f * at);
        // Full strength up to 0.6 of the way, then fading to nothing at the end.
        const float wide = size.height * (0.05f + 0.2f * at) * big, alpha = std::min((1 - at) * 2.5f, 1.0f);
        canvas.paint(Path::circle(place, wide),
                     Fill::around({clear(lighter(color, std::max(0.9f - 1.4f * at, 0.0f)), alpha),
                                   clear(color, alpha * 0.7f), clear({226, 60, 20})}));
    }
}

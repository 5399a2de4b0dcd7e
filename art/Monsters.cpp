/*
 * Finds the drawing method for the kind that a recipe names and runs it on a field scaled to the
 * canvas. An unknown kind throws before anything is drawn.
 */
#include <map>
#include <stdexcept>

#include "art/Monster.h"

namespace {

// A new monster needs its method in Monster and a line here, whose key is the word written in
// recipes.
const std::map<std::string, void (Monster::*)() const> Kinds = {
    {"slime", &Monster::slime},         {"bat", &Monster::bat},
    {"mushroom", &Monster::mushroom},   {"wolf", &Monster::wolf},
    {"wraith", &Monster::wraith},       {"flytrap", &Monster::flytrap},
    {"rockling", &Monster::rockling},   {"skeleton", &Monster::skeleton},
    {"goblin", &Monster::goblin},       {"orc", &Monster::orc},
    {"cobra", &Monster::cobra},         {"spider", &Monster::spider},
    {"scorpion", &Monster::scorpion},   {"raven", &Monster::raven},
    {"crab", &Monster::crab},           {"treant", &Monster::treant},
    {"mimic", &Monster::mimic},         {"watcher", &Monster::watcher},
    {"lizardman", &Monster::lizardman}, {"imp", &Monster::imp},
    {"beetle", &Monster::beetle},       {"ember", &Monster::ember},
    {"boar", &Monster::boar},           {"shaman", &Monster::shaman},
    {"reaper", &Monster::reaper},       {"minotaur", &Monster::minotaur},
    {"idol", &Monster::idol},
};

}  // namespace

void Looks::monster(Canvas& canvas, const Recipe& recipe)
{
    auto kind = Kinds.find(recipe.kind());
    if (kind == Kinds.end()) throw std::runtime_error("no monster " + recipe.kind());
    // Room for outlines around the field.
    const float zoom = std::min(canvas.size().width, canvas.size().height) / 272;
    // Centred across and set on the lower edge. On a canvas of 272 x 272 the zoom is 1 and the
    // field starts at 11, 20, so its foot is at 270, two above the end.
    Pen pen(canvas, Transform{zoom, 0, 0, zoom, (canvas.size().width - 250 * zoom) / 2,
                              canvas.size().height - 252 * zoom});
    const Monster monster(pen, recipe.color("color", Palette::Green), recipe.color("eyes", Palette::Gold));
    (monster.*kind->second)();
}

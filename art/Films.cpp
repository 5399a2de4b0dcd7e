/*
 * Turns a recipe into the text of an animation. The parts of a recipe are either sections, which
 * are stretches of time, or pictures. writeFilm() first checks all parts and lays the sections end
 * to end, then writes a layer for each picture with its poses in section after section. posesOf()
 * works these out frame by frame, either from the keys of a Way or from a named motion in
 * poseOf(), which uses the small curves at the top. In a pose, a positive y is upwards.
 */
#include "art/Films.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <sstream>

#include "art/Keys.h"
#include "engine/nodes/Film.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

float slowing(float t)
{
    // Quick at first and without speed at the end: halfway through the time, 0.875 of the way is
    // done.
    return 1 - (1 - t) * (1 - t) * (1 - t);
}

// Goes a little too far and comes back.
float springing(float t)
{
    // Runs from 0 to 1 and peaks at about 1.1 when t is near 0.58.
    return 1 + 2.7f * std::pow(t - 1, 3.0f) + 1.7f * (t - 1) * (t - 1);
}

float bouncing(float t)
{
    // Falls faster and faster and lands at 0.55 of the time.
    if (t < 0.55f) return (t / 0.55f) * (t / 0.55f);
    // u goes from -1 to 1 over the rest, which makes one rebound: at t = 0.775 the value dips to
    // 0.82, then it is 1 again. The max keeps rounding at the ends from pushing it past 1.
    float u = (t - 0.775f) / 0.225f;
    return 1 - 0.18f * std::max(1 - u * u, 0.0f);
}

// How a picture of the recipe moves. "here" is how far it has entered, from 0 to 1; "cycle" counts the rounds
// of what it does while it stays.
Pose poseOf(const Recipe& picture, const std::string& motion, float here, float cycle, Size stage, Point at)
{
    Pose pose;
    // Fully visible once here reaches 0.4. Most motions keep this fade, and a word without a
    // branch below, such as "fade", does nothing else.
    pose.alpha = std::min(here * 2.5f, 1.0f);
    float wave = std::sin(cycle * Round);
    float size = picture.number("size", 1);
    float reach = picture.number("reach", 1);
    if (motion == "still") {
        pose.alpha = 1;
    } else if (motion == "pop") {
        // The lower limit keeps the picture from shrinking to nothing at the start. Once it has
        // entered it breathes by 3 percent.
        size *= here < 1 ? std::max(springing(here), 0.05f) : 1 + 0.03f * reach * wave;
    } else if (motion == "beat") {
        size *= 1 + 0.08f * reach * wave;
    } else if (motion == "float") {
        pose.place.y = 8 * reach * wave;
    } else if (motion == "sway") {
        pose.turn = 6 * reach * wave;
    } else if (motion == "nudge") {
        pose.place.x = 10 * reach * std::abs(wave);
    } else if (motion == "blink") {
        pose.alpha *= 0.65f + 0.35f * std::cos(cycle * Round);
    } else if (motion == "drop") {
        pose.place.y = (1 - bouncing(here)) * stage.height * 0.7f * reach;
    } else if (motion == "rise") {
        pose.place.y = (slowing(here) - 1) * 90 * reach;
    } else if (motion == "left" || motion == "right") {
        // The word names the side it comes from: "left" starts one stage width to the left. As it
        // slides in from there it needs no fade, and is hidden only while here is 0.
        pose.place.x = (1 - slowing(here)) * stage.width * reach * (motion == "left" ? -1.0f : 1.0f);
        pose.alpha = here > 0 ? 1 : 0;
    } else if (motion == "up" || motion == "down") {
        pose.place.y = (1 - slowing(here)) * stage.height * 0.55f * reach * (motion == "up" ? 1.0f : -1.0f);
        pose.alpha = here > 0 ? 1 : 0;
    } else if (motion == "open") {
        pose.scale.x = std::max(slowing(here), 0.02f);
    } else if (motion == "spin") {
        pose.turn = 360 * cycle * reach;
        size *= 0.4f + 0.6f * slowing(here);
    } else if (motion == "burst") {
        // The part of the current round that is over, from 0 up to 1. It starts again with each
        // round, also when the phase is negative.
        float part = cycle - std::floor(cycle);
        size *= 0.3f + 1.1f * slowing(part);
        pose.alpha *= 1 - part * part;
    } else if (motion == "soar") {
        float part = cycle - std::floor(cycle);
        pose.place.y = 160 * reach * part;
        // Unseen at both ends of a round, so the jump from the top back to the start doesn't show.
        pose.alpha *= std::sin(part * Round / 2);
    }
    // What the recipe itself asks for goes on top of the motion, so a picture turned by 90 sways
    // around 90.
    pose.scale = pose.scale * size;
    pose.place = pose.place + at;
    pose.turn += picture.number("turn", 0);
    pose.alpha *= picture.number("alpha", 1);
    return pose;
}

// A way told by its keys: "0:s0.2,a0/4:s1.2,a1/7:s1/27/33:y40,a0" is small and unseen at first, too large at
// frame 4, stands still from 7 to 27, and leaves upwards. The letters are those of the animation's own keys.
struct Way {
    // In the order of the text. Nothing sorts them, and at() relies on frames that don't go
    // backwards.
    std::vector<std::pair<float, Pose>> keys;

    explicit Way(const std::string& text)
    {
        // One pose for all steps: a step changes only the letters it names and keeps the rest.
        // That is why a bare "27" means standing still since the step before.
        Pose pose;
        std::istringstream steps(text);
        for (std::string step; std::getline(steps, step, '/');) {
            // A step without a colon has no changes. Both limits keep substr from starting behind
            // the end of the text, which would throw.
            const size_t colon = std::min(step.find(':'), step.size());
            std::istringstream changes(step.substr(std::min(colon + 1, step.size())));
            for (std::string change; std::getline(changes, change, ',');) {
                const float value = float(std::atof(change.c_str() + 1));
                switch (change[0]) {
                    case 'x':
                        pose.place.x = value;
                        break;
                    case 'y':
                        pose.place.y = value;
                        break;
                    // Sets both directions, so a "w" or "h" has to come after it: "s2,w1" is 1
                    // wide and 2 high.
                    case 's':
                        pose.scale = {value, value};
                        break;
                    case 'w':
                        pose.scale.x = value;
                        break;
                    case 'h':
                        pose.scale.y = value;
                        break;
                    case 'r':
                        pose.turn = value;
                        break;
                    case 'a':
                        pose.alpha = value;
                        break;
                }
            }
            keys.emplace_back(float(std::atof(step.c_str())), pose);
        }
    }
    // Nothing starts or stops at full speed.
    Pose at(float frame) const
    {
        if (keys.empty()) return {};
        // Before the first key and after the last one the picture rests in that key's pose.
        if (frame <= keys.front().first) return keys.front().second;
        for (size_t i = 1; i < keys.size(); ++i) {
            const auto& [from, a] = keys[i - 1];
            const auto& [to, b] = keys[i];
            // Past this line the frame lies after "from" and not after "to", so the division below
            // is never by zero. Two keys on one frame make a jump: that frame still shows the
            // first of them.
            if (frame > to) continue;
            // Between frames 0 and 4, frame 1 has t = 0.25 and part = 0.156, so a size from 0.2 to
            // 1.2 is 0.356 there.
            const float t = (frame - from) / (to - from), part = t * t * (3 - 2 * t);
            return {a.place + (b.place - a.place) * part, a.scale + (b.scale - a.scale) * part,
                    a.turn + (b.turn - a.turn) * part, a.alpha + (b.alpha - a.alpha) * part};
        }
        return keys.back().second;
    }
};

bool isMotion(const std::string& word)
{
    // A new branch in poseOf() needs its word here too, or writeFilm() refuses the picture unless
    // it has a way.
    for (const char* known :
         {"any",  "way",  "still", "fade", "pop",  "beat", "float", "sway",  "nudge", "blink", "drop",
          "rise", "left", "right", "up",   "down", "open", "spin",  "burst", "soar",  "flip"})
        if (word == known) return true;
    return false;
}

bool isRole(const std::string& word)
{
    return word == "enter" || word == "stay" || word == "leave" || word == "show" || word == "hide";
}

// In a list with commas, where "zarur*" is all that begins so.
bool isNamed(const std::string& section, const std::string& list)
{
    std::istringstream names(list);
    // A lone "*" fits every section, as each text starts with nothing. An empty list fits none.
    // Spaces after a comma count as part of the name.
    for (std::string name; std::getline(names, name, ',');)
        if (name == section || (name.ends_with('*') && section.starts_with(name.substr(0, name.size() - 1))))
            return true;
    return false;
}

// The poses of a picture over the frames of a section.
std::vector<Pose> posesOf(const Recipe& picture, const Recipe& section, Size stage, Point at)
{
    const int length = int(section.size.width);
    const std::string& role = section.look();
    // Hidden to begin with. Frames that the code below doesn't fill stay unseen, and so does the
    // whole section if the picture isn't in it.
    std::vector<Pose> poses(size_t(length), Pose{{}, {1, 1}, 0, 0});
    if (role == "hide" || !isNamed(section.path, picture.option("in", "*")) ||
        isNamed(section.path, picture.option("not")))
        return poses;

    // A whole number of rounds, at least one, so that a motion ends a section where it began it.
    // 120 frames with rounds of 50 give 2.
    float cycles = std::max(std::round(float(length) / picture.number("round", 50)), 1.0f);
    float delay = picture.number("after", 0), phase = picture.number("phase", 0);
    // The share of the section spent on coming and going. An "enter" keeps its last 0.3 free,
    // which a delay may use up: with "after" at 1 the picture starts at 0.3 and is still there in
    // time.
    float entering = role == "enter" ? 0.7f : 0.3f, leaving = role == "leave" ? 1 : 0.2f;
    const Way way(picture.option("way"));
    float first = 0, last = float(length - 1);
    // Both ends are needed to play once. A single number moves only the beginning, and the end
    // stays at the last frame.
    const bool playsOnce = std::sscanf(picture.option("frames").c_str(), "%f-%f", &first, &last) == 2;
    for (int frame = 0; frame < length; ++frame) {
        float t = length > 1 ? float(frame) / float(length - 1) : 1;
        if (picture.look() == "flip" || !way.keys.empty()) {
            // Copies of a picture follow the same way, each later than the one before by "lag"
            // frames.
            const float lag = picture.number("begin", 0) + picture.number("lag", 0) * float(picture.index);
            Pose pose = way.at(float(frame) - lag);
            pose = {at + pose.place, pose.scale * picture.number("size", 1),
                    pose.turn + picture.number("turn", 0), pose.alpha * picture.number("alpha", 1)};
            // One after another, once, or as often as the section has room for at two frames each.
            int turns = playsOnce ? 1 : std::max(length / (2 * picture.count), 1);
            // The + 1 counts the last frame too. With frames 4-11 and four pictures each gets two
            // frames: frame 6 gives 2 / 8 = 0.25, the turn of index 1.
            float part = (float(frame) - first) / (last - first + 1) * float(turns);
            bool isItsTurn = part >= 0 && part < float(turns) &&
                             int((part - std::floor(part)) * float(picture.count)) == picture.index;
            if (picture.look() != "flip" ? float(frame) >= first && float(frame) <= last : isItsTurn)
                poses[size_t(frame)] = pose;
            continue;
        }
        // Stays 1 in a "stay" section. A "show" both enters and leaves, and the smaller of the two
        // values counts.
        float here = 1;
        if (role == "enter" || role == "show")
            here = std::clamp((t - delay * (1 - entering)) / entering, 0.0f, 1.0f);
        if (role == "leave" || role == "show")
            here = std::min(here, std::clamp((1 - t) / leaving, 0.0f, 1.0f));
        // A picture with "any" leaves the choice to the section, and stands still if that names no
        // motion.
        poses[size_t(frame)] =
            poseOf(picture, picture.look() == "any" ? section.kind(0, "still") : picture.look(), here,
                   t * cycles + phase, stage, at);
    }
    return poses;
}

}  // namespace

std::string writeFilm(const Recipe& recipe, std::string& error)
{
    char line[96];
    std::snprintf(line, sizeof line, "stage %g %g %g\n", double(recipe.size.width),
                  double(recipe.size.height), double(recipe.number("rate", 30)));
    std::string pictures = line, sections, layers;
    std::vector<std::string> names;
    std::vector<const Recipe*> parts;
    int frames = 0;
    // Goes through all parts before any layer is written, so a bad line gives an error and no
    // half-finished text.
    for (auto& part : recipe.parts) {
        if (isRole(part.look())) {
            int length = std::max(int(part.size.width), 1);
            // The last frame is included: sections of 10 and 20 frames become 0 9 and 10 29.
            sections += "section " + part.path + " " + std::to_string(frames) + " " +
                        std::to_string(frames + length - 1) + "\n";
            frames += length;
        } else if ((!isMotion(part.look()) && part.option("way").empty()) || !Film::sizeFromName(part.path)) {
            error = "line " + std::to_string(part.line) + ": " + part.path + " " + part.look();
            return {};
        }
    }
    for (auto& part : recipe.parts) {
        if (isRole(part.look())) continue;
        // Several parts may show the same picture. It is listed once, and its place in the list is
        // the number that the layers use.
        auto known = std::find(names.begin(), names.end(), part.path);
        int number = int(known - names.begin());
        if (known == names.end()) {
            names.push_back(part.path);
            std::string from = part.option("from", part.words.size() > 1 ? "" : "-");
            pictures += "picture " + part.path + (from.empty() ? "" : " " + from) + "\n";
        }
        layers += part.is("add") ? "layer add\n" : "layer\n";
        // The middle of the stage unless "at" says otherwise. With one number only x changes.
        Point at = recipe.size.middle();
        std::sscanf(part.option("at").c_str(), "%f,%f", &at.x, &at.y);
        Point step;
        std::sscanf(part.option("step").c_str(), "%f,%f", &step.x, &step.y);
        at = at + step * float(part.index);
        Keys keys(layers, number);
        // Counts as the first loop does, with at least one frame for a section. If the two
        // differed, the keys would slip out of their sections.
        int first = 0;
        for (auto& section : recipe.parts)
            if (isRole(section.look())) {
                keys.write(first, posesOf(part, section, recipe.size, at));
                first += std::max(int(section.size.width), 1);
            }
    }
    return pictures + sections + layers;
}

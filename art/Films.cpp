#include "art/Films.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>

#include "engine/Film.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

// How a picture stands at one frame.
struct Pose {
    Point place;
    Point scale{1, 1};
    float turn = 0;
    float alpha = 1;

    bool isShown() const { return alpha > 0; }
    bool isNear(const Pose& other) const
    {
        auto near = [](float a, float b, float by) { return std::abs(a - b) <= by; };
        return near(place.x, other.place.x, 0.6f) && near(place.y, other.place.y, 0.6f) &&
               near(scale.x, other.scale.x, 0.008f) && near(scale.y, other.scale.y, 0.008f) &&
               near(turn, other.turn, 0.8f) && near(alpha, other.alpha, 0.015f);
    }
};

Pose between(const Pose& a, const Pose& b, float part)
{
    return {a.place + (b.place - a.place) * part, a.scale + (b.scale - a.scale) * part,
            a.turn + (b.turn - a.turn) * part, a.alpha + (b.alpha - a.alpha) * part};
}

float slowing(float t)
{
    return 1 - (1 - t) * (1 - t) * (1 - t);
}

// Goes a little too far and comes back.
float springing(float t)
{
    return 1 + 2.7f * std::pow(t - 1, 3.0f) + 1.7f * (t - 1) * (t - 1);
}

float bouncing(float t)
{
    if (t < 0.55f) return (t / 0.55f) * (t / 0.55f);
    float u = (t - 0.775f) / 0.225f;
    return 1 - 0.18f * std::max(1 - u * u, 0.0f);
}

// How a picture of the recipe moves. "here" is how far it has entered, from 0 to 1; "cycle" counts the rounds
// of what it does while it stays.
Pose poseOf(const Recipe& picture, float here, float cycle, Size stage)
{
    const std::string& motion = picture.look();
    Pose pose;
    pose.alpha = std::min(here * 2.5f, 1.0f);
    float wave = std::sin(cycle * Round);
    float size = picture.number("size", 1);
    float reach = picture.number("reach", 1);
    if (motion == "still") {
        pose.alpha = 1;
    } else if (motion == "pop") {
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
        pose.place.x = (1 - slowing(here)) * stage.width * reach * (motion == "left" ? -1.0f : 1.0f);
        pose.alpha = here > 0 ? 1 : 0;
    } else if (motion == "open") {
        pose.scale.x = std::max(slowing(here), 0.02f);
    } else if (motion == "spin") {
        pose.turn = 360 * cycle * reach;
        size *= 0.4f + 0.6f * slowing(here);
    } else if (motion == "burst") {
        float part = cycle - std::floor(cycle);
        size *= 0.3f + 1.1f * slowing(part);
        pose.alpha *= 1 - part * part;
    } else if (motion == "soar") {
        float part = cycle - std::floor(cycle);
        pose.place.y = 160 * reach * part;
        pose.alpha *= std::sin(part * Round / 2);
    }
    pose.scale = pose.scale * size;
    pose.turn += picture.number("turn", 0);
    pose.alpha *= picture.number("alpha", 1);
    return pose;
}

bool isMotion(const std::string& word)
{
    for (const char* known : {"still", "fade", "pop", "beat", "float", "sway", "nudge", "blink", "drop",
                              "rise", "left", "right", "open", "spin", "burst", "soar", "flip"})
        if (word == known) return true;
    return false;
}

bool isRole(const std::string& word)
{
    return word == "enter" || word == "stay" || word == "leave" || word == "show" || word == "hide";
}

// The poses of a picture over the frames of a section.
std::vector<Pose> posesOf(const Recipe& picture, const Recipe& section, Size stage)
{
    const int length = int(section.size.width);
    const std::string& role = section.look();
    std::vector<Pose> poses(size_t(length), Pose{{}, {1, 1}, 0, 0});
    std::string only = "," + picture.option("in", section.path) + ",";
    std::string except = "," + picture.option("not") + ",";
    std::string name = "," + section.path + ",";
    if (role == "hide" || only.find(name) == std::string::npos || except.find(name) != std::string::npos)
        return poses;

    float cycles = std::max(std::round(float(length) / picture.number("round", 50)), 1.0f);
    float delay = picture.number("after", 0);
    float entering = role == "enter" ? 0.7f : 0.3f, leaving = role == "leave" ? 1 : 0.2f;
    for (int frame = 0; frame < length; ++frame) {
        float t = length > 1 ? float(frame) / float(length - 1) : 1;
        if (picture.look() == "flip") {
            // One after another, as often as the section has room for at two frames each.
            int turns = std::max(length / (2 * picture.count), 1);
            float part = float(frame) / float(length) * float(turns);
            bool isItsTurn = int((part - std::floor(part)) * float(picture.count)) == picture.index;
            Pose still = {{}, Point{1, 1} * picture.number("size", 1), picture.number("turn", 0), 1};
            if (isItsTurn) poses[size_t(frame)] = still;
            continue;
        }
        float here = 1;
        if (role == "enter" || role == "show")
            here = std::clamp((t - delay * (1 - entering)) / entering, 0.0f, 1.0f);
        if (role == "leave" || role == "show")
            here = std::min(here, std::clamp((1 - t) / leaving, 0.0f, 1.0f));
        poses[size_t(frame)] = poseOf(picture, here, t * cycles, stage);
    }
    return poses;
}

void append(std::string& text, char letter, float value, float& before)
{
    char word[32];
    value = std::round(value * 100) / 100;
    if (value == before) return;
    before = value;
    std::snprintf(word, sizeof word, " %c%g", letter, double(value));
    text += word;
}

// Writes keys where the line between two others would miss the poses.
class Keys {
public:
    Keys(std::string& text, int picture, Point at) : m_text(text), m_picture(picture), m_at(at) {}

    void write(int first, const std::vector<Pose>& poses)
    {
        for (size_t i = 0; i < poses.size();) {
            size_t next = i + 1;
            while (next < poses.size() && poses[next].isShown() == poses[i].isShown() &&
                   poses[next].isNear(poses[i]))
                ++next;
            bool holds = next > i + 1;
            if (!holds)
                while (next + 1 < poses.size() && isLine(poses, i, next + 1)) ++next;
            key(first + int(i), poses[i], holds);
            i = next;
        }
    }

private:
    static bool isLine(const std::vector<Pose>& poses, size_t from, size_t to)
    {
        if (!poses[to].isShown()) return false;
        for (size_t i = from + 1; i < to; ++i) {
            if (!poses[i].isShown()) return false;
            if (!poses[i].isNear(between(poses[from], poses[to], float(i - from) / float(to - from))))
                return false;
        }
        return true;
    }
    void key(int frame, const Pose& pose, bool holds)
    {
        if (!pose.isShown()) {
            if (m_isShown || m_isFirst) m_text += std::to_string(frame) + " -\n";
            m_isShown = m_isFirst = false;
            return;
        }
        m_text += std::to_string(frame);
        if (!m_isShown) m_text += " p" + std::to_string(m_picture);
        append(m_text, 'x', m_at.x + pose.place.x, m_x);
        append(m_text, 'y', m_at.y + pose.place.y, m_y);
        append(m_text, 'w', pose.scale.x, m_w);
        append(m_text, 'h', pose.scale.y, m_h);
        append(m_text, 'r', pose.turn, m_turn);
        append(m_text, 'a', pose.alpha, m_alpha);
        m_text += holds ? " =\n" : "\n";
        m_isShown = true;
        m_isFirst = false;
    }

    std::string& m_text;
    int m_picture;
    Point m_at;
    bool m_isShown = false, m_isFirst = true;
    float m_x = 0, m_y = 0, m_w = 1, m_h = 1, m_turn = 0, m_alpha = 1;
};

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
    for (auto& part : recipe.parts) {
        if (isRole(part.look())) {
            int length = std::max(int(part.size.width), 1);
            sections += "section " + part.path + " " + std::to_string(frames) + " " +
                        std::to_string(frames + length - 1) + "\n";
            frames += length;
        } else if (!isMotion(part.look()) || !Film::sizeFromName(part.path)) {
            error = "line " + std::to_string(part.line) + ": " + part.path + " " + part.look();
            return {};
        }
    }
    for (auto& part : recipe.parts) {
        if (isRole(part.look())) continue;
        auto known = std::find(names.begin(), names.end(), part.path);
        int number = int(known - names.begin());
        if (known == names.end()) {
            names.push_back(part.path);
            std::string from = part.option("from", part.words.size() > 1 ? "" : "-");
            pictures += "picture " + part.path + (from.empty() ? "" : " " + from) + "\n";
        }
        layers += part.is("add") ? "layer add\n" : "layer\n";
        Point at = recipe.size.middle();
        std::sscanf(part.option("at").c_str(), "%f,%f", &at.x, &at.y);
        Keys keys(layers, number, at);
        int first = 0;
        for (auto& section : recipe.parts)
            if (isRole(section.look())) {
                keys.write(first, posesOf(part, section, recipe.size));
                first += std::max(int(section.size.width), 1);
            }
    }
    return pictures + sections + layers;
}

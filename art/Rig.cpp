#include "art/Rig.h"

#include <algorithm>
#include <cstdio>
#include <numbers>

#include "art/Keys.h"
#include "art/Person.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

// How the figure stands at one moment: turns in degrees, clockwise, about each joint.
struct Stance {
    // Of the hips, right and up.
    float x = 0, y = 0;
    float lean = 0, head = 0;
    // Shoulder and elbow, hip and knee.
    float armL = 0, handL = 0, armR = 0, handR = 0;
    float legL = 0, footL = 0, legR = 0, footR = 0;
    float weapon = -55;
    // Which picture of the blow shows, from 1.
    int blow = 0;
    float alpha = 1;
};

float wave(float t)
{
    return std::sin(t * Round);
}
float rise(float t, float from, float to)
{
    float part = std::clamp((t - from) / (to - from), 0.0f, 1.0f);
    return part * part * (3 - 2 * part);
}

Stance step(float t, float reach)
{
    Stance s;
    s.y = 4 * std::abs(wave(t));
    s.legL = reach * wave(t), s.legR = -reach * wave(t);
    s.footL = std::max(reach * wave(t + 0.2f), 0.0f), s.footR = std::max(-reach * wave(t + 0.2f), 0.0f);
    s.armL = -reach * 0.8f * wave(t), s.armR = reach * 0.5f * wave(t);
    s.head = 2 * wave(2 * t);
    return s;
}

Stance breathe(float t)
{
    Stance s;
    s.y = 2.5f * wave(t);
    s.head = 1.5f * wave(t);
    s.armL = 4 * wave(t), s.armR = -4 * wave(t);
    return s;
}

// Draws back, strikes and comes back; how far the weapon swings tells the kinds of weapons apart.
Stance attack(float t, float back, float through, float reach)
{
    Stance s;
    float ready = rise(t, 0, 0.35f), hit = rise(t, 0.38f, 0.55f), home = rise(t, 0.7f, 1);
    s.x = (reach * hit - 8 * ready * (1 - hit)) * (1 - home);
    s.lean = (-8 * ready + 20 * hit) * (1 - home);
    s.armR = (-back * ready + (back + through) * hit) * (1 - home);
    s.handR = (-30 * ready + 40 * hit) * (1 - home);
    s.weapon = -55 + (-30 * ready + 85 * hit) * (1 - home);
    s.legR = -18 * hit * (1 - home), s.legL = 16 * hit * (1 - home);
    s.armL = 24 * hit * (1 - home);
    if (t > 0.42f && t < 0.72f) s.blow = 1 + int((t - 0.42f) / 0.1f);
    return s;
}

Stance leap(float t, float height)
{
    Stance s;
    float air =
        std::max(std::sin((t - 0.15f) / 0.7f * Round / 2), 0.0f) * (t > 0.15f && t < 0.85f ? 1.0f : 0.0f);
    s.y = height * air - 8 * (1 - air) * wave(std::min(t, 1 - t) * 2);
    s.armL = 70 * air, s.armR = -70 * air;
    s.legL = 14 * air, s.legR = -14 * air, s.footL = 20 * air, s.footR = 20 * air;
    return s;
}

Stance cheer(float t)
{
    Stance s = breathe(t);
    s.armL = 100 + 8 * wave(2 * t), s.armR = -110 + 8 * wave(2 * t);
    s.y = 8 * std::abs(wave(t));
    s.weapon = -40;
    return s;
}

Stance mixed(const Stance& a, const Stance& b, float part)
{
    Stance s = part < 0.5f ? a : b;
    auto between = [part](float a, float b) { return a + (b - a) * part; };
    for (auto member : {&Stance::x, &Stance::y, &Stance::lean, &Stance::head, &Stance::armL, &Stance::handL,
                        &Stance::armR, &Stance::handR, &Stance::legL, &Stance::footL, &Stance::legR,
                        &Stance::footR, &Stance::weapon, &Stance::alpha})
        s.*member = between(a.*member, b.*member);
    return s;
}

Stance fallen()
{
    Stance s;
    s.y = -66, s.x = -20, s.lean = -84, s.head = -6;
    s.armL = 30, s.armR = -20, s.legL = -70, s.legR = -78, s.weapon = 20;
    return s;
}

Stance ashamed(float t)
{
    Stance s = breathe(t);
    s.lean = 10, s.head = 16 + wave(t), s.y -= 6;
    s.armL = -14, s.armR = 14, s.handL = -10, s.handR = 10, s.weapon = 30;
    return s;
}

struct Move {
    const char* name;
    int frames;
    Stance (*stance)(float t);
};

constexpr Move Moves[] = {
    // In a row with others: the weapon is held upright, beside the face of whoever stands there.
    {"mypage", 60,
     [](float t) {
         Stance s = breathe(t);
         s.weapon = -80;
         return s;
     }},
    {"wait", 40,
     [](float t) {
         Stance s = breathe(t);
         s.lean = 3, s.armR -= 14, s.handR = -16;
         return s;
     }},
    {"walk", 30, [](float t) { return step(t, 26); }},
    {"run", 18,
     [](float t) {
         Stance s = step(t, 44);
         s.lean = 12, s.y *= 2;
         return s;
     }},
    {"attack1", 26, [](float t) { return attack(t, 110, 40, 46); }},
    {"attack2", 32, [](float t) { return attack(t, 140, 55, 36); }},
    {"attack3", 24,
     [](float t) {
         Stance s = attack(t, 30, 10, 70);
         s.weapon = -55 + 60 * rise(t, 0, 0.3f) * (1 - rise(t, 0.7f, 1));
         return s;
     }},
    {"attack4", 30, [](float t) { return attack(t, 125, 60, 40); }},
    {"jump", 24, [](float t) { return leap(t, 60); }},
    {"jump2", 36, [](float t) { return leap(t, 130); }},
    {"damage", 18,
     [](float t) {
         Stance s;
         float hit = std::sin(t * Round / 2);
         s.x = -22 * hit, s.lean = -18 * hit, s.head = -10 * hit, s.armL = 40 * hit, s.armR = -40 * hit;
         return s;
     }},
    {"win", 30, [](float t) { return mixed(leap(t, 40), cheer(t), rise(t, 0.4f, 0.9f)); }},
    {"win_repeat", 40, [](float t) { return cheer(t); }},
    {"down", 30, [](float t) { return mixed(breathe(0), fallen(), rise(t, 0, 0.8f)); }},
    {"charge", 24,
     [](float t) {
         Stance s = breathe(t);
         s.armL = 60 + 5 * wave(4 * t), s.armR = -60 - 5 * wave(4 * t), s.x = 1.5f * wave(6 * t), s.y = -6;
         return s;
     }},
    {"gacha", 30,
     [](float t) {
         Stance s = mixed(leap(0.5f, 0), breathe(0), rise(t, 0.5f, 0.8f));
         s.y += 420 * (1 - rise(t, 0, 0.5f)) - 10 * std::sin(rise(t, 0.5f, 0.8f) * Round / 2);
         return s;
     }},
    {"swinghand", 40,
     [](float t) {
         Stance s = breathe(t);
         s.armL = 120 + 22 * wave(3 * t), s.handL = 20 * wave(3 * t), s.head = -4;
         return s;
     }},
    {"failed", 30, [](float t) { return mixed(breathe(0), ashamed(0), rise(t, 0, 0.7f)); }},
    {"failed_repeat", 40, [](float t) { return ashamed(t); }},
};

// Where a part hangs, in the figure's space.
struct Joint {
    const char* part;
    // As the skeleton names it, after the motion number.
    const char* picture;
    Rect place;
    Point at;
};

const Rect& placeOf(const char* part)
{
    return std::ranges::find(bodyParts, std::string_view(part), &BodyPart::name)->place;
}

Transform turnedAbout(Point at, float degrees)
{
    float angle = degrees * Round / 360, c = std::cos(angle), s = std::sin(angle);
    return {c, s, -s, c, at.x - at.x * c + at.y * s, at.y - at.x * s - at.y * c};
}

}  // namespace

std::string writeRig(const Recipe& recipe)
{
    const std::string number = recipe.kind();
    const float speed = recipe.number("speed", 1), size = recipe.number("scale", recipe.size.height / 400);
    constexpr Point Neck{0, -196}, Hips{0, -105}, ShoulderR{40, -178}, ElbowR{64, -152}, HandR{84, -117},
        HipR{20, -100}, KneeR{23, -54};
    auto left = [](Point p) { return Point{-p.x, p.y}; };
    const Rect weapon{HandR.x - 100, HandR.y - 109, 378, 218}, blow{30, -250, 240, 200};
    const Joint joints[] = {
        {"hair", "194x218", placeOf("hair"), Neck},
        {"arm_l", "85x83", placeOf("arm_l"), left(ShoulderR)},
        {"hand_l", "85x145", placeOf("hand_l"), left(ElbowR)},
        {"leg_l", "45x64", placeOf("leg_l"), left(HipR)},
        {"foot_l", "45x72", placeOf("foot_l"), left(KneeR)},
        {"leg_r", "45x64_2", placeOf("leg_r"), HipR},
        {"foot_r", "45x72_2", placeOf("foot_r"), KneeR},
        {"body", "148x216", placeOf("body"), Hips},
        {"weapon", "378x218", weapon, HandR},
        {"arm_r", "85x83_2", placeOf("arm_r"), ShoulderR},
        {"hand_r", "85x145_2", placeOf("hand_r"), ElbowR},
        {"head", "234x222", placeOf("head"), Neck},
        {"acc", "273x226", placeOf("acc"), Neck},
        {"blow1", "240x200", blow, {150, -150}},
        {"blow2", "240x200_2", blow, {150, -150}},
        {"blow3", "240x200_3", blow, {150, -150}},
    };

    char line[64];
    std::snprintf(line, sizeof line, "stage %g %g 30\n", double(recipe.size.width),
                  double(recipe.size.height));
    std::string text = line, sections, layers;
    int frames = 0;
    for (const Move& move : Moves) {
        int length = int(std::lround(float(move.frames) / speed));
        sections += "section " + std::string(move.name) + " " + std::to_string(frames) + " " +
                    std::to_string(frames + length - 1) + "\n";
        frames += length;
    }
    for (size_t i = 0; i < std::size(joints); ++i) {
        const Joint& joint = joints[i];
        const std::string_view part = joint.part;
        text += "picture " + number + "_" + joint.picture + ".png -\n";
        std::snprintf(line, sizeof line, "layer pivot %.3f %.3f\n",
                      double((joint.at.x - joint.place.x) / joint.place.width),
                      double(1 - (joint.at.y - joint.place.y) / joint.place.height));
        layers += line;
        Keys keys(layers, int(i));
        int first = 0;
        for (const Move& move : Moves) {
            int length = int(std::lround(float(move.frames) / speed));
            std::vector<Pose> poses;
            for (int frame = 0; frame < length; ++frame) {
                Stance s = move.stance(float(frame) / float(length - 1));
                Transform root{1, 0, 0, 1, s.x, -s.y}, body = root * turnedAbout(Hips, s.lean);
                float turn = s.lean, alpha = s.alpha;
                Transform held = body;
                if (part == "hair" || part == "head" || part == "acc")
                    turn += s.head;
                else if (part == "arm_l")
                    turn += s.armL;
                else if (part == "arm_r")
                    turn += s.armR;
                else if (part == "hand_l")
                    held = body * turnedAbout(left(ShoulderR), s.armL), turn += s.armL + s.handL;
                else if (part == "hand_r" || part == "weapon") {
                    held = body * turnedAbout(ShoulderR, s.armR);
                    turn += s.armR + s.handR;
                    if (part == "weapon") held = held * turnedAbout(ElbowR, s.handR), turn = s.weapon;
                } else if (part.starts_with("leg") || part.starts_with("foot")) {
                    bool isLeft = part.ends_with('l');
                    turn = isLeft ? s.legL : s.legR;
                    if (s.lean < -40) turn += s.lean;
                    held = s.lean < -40 ? body : root;
                    if (part.starts_with("foot")) {
                        held = held * turnedAbout(isLeft ? left(HipR) : HipR, isLeft ? s.legL : s.legR);
                        turn += isLeft ? s.footL : s.footR;
                    }
                } else if (part.starts_with("blow")) {
                    held = root, turn = 0;
                    alpha = s.blow == part.back() - '0' ? 1.0f : 0.0f;
                }
                Point at = held * joint.at;
                poses.push_back(
                    {{recipe.size.width / 2 + at.x * size, 4 - at.y * size}, {size, size}, turn, alpha});
            }
            keys.write(first, poses);
            first += length;
        }
    }
    return text + sections + layers;
}

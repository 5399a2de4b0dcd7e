/*
 * Writes an animated figure as text: the stage, the pictures, the sections and a layer with its
 * keys for each drawn bone. The recipe's parts are first gathered into movements, which hold a
 * curve for each changing property of a bone. Then every bone is placed on each frame by following
 * the bones it hangs on, and the poses go to Keys. Frames in curves count from the start of their
 * movement, while sections count through the whole animation.
 */
#include "art/Rig.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <map>
#include <numbers>

#include "art/Keys.h"
#include "art/Skeleton.h"

namespace {

// A value that goes softly through its keys and rests at the highest and lowest ones.
class Curve {
public:
    // Takes a key such as "10:8", frame 10 and value 8. Frames must rise strictly, because at()
    // and slope() divide by the distance between them.
    bool add(const std::string& key)
    {
        Point point;
        if (std::sscanf(key.c_str(), "%f:%f", &point.x, &point.y) != 2) return false;
        if (!m_keys.empty() && point.x <= m_keys.back().x) return false;
        m_keys.push_back(point);
        return true;
    }
    // Needs at least one key, which readMovements makes sure of. Before the first and after the
    // last key the value stands still.
    float at(float frame) const
    {
        if (frame <= m_keys.front().x) return m_keys.front().y;
        if (frame >= m_keys.back().x) return m_keys.back().y;
        size_t i = 1;
        while (m_keys[i].x < frame) ++i;
        const Point a = m_keys[i - 1], b = m_keys[i];
        // A cubic between two keys. The slopes are per frame while t runs from 0 to 1, so they are
        // multiplied by the length. With only 0:0 and 10:8 both slopes are 0, and frame 5 gives 4.
        const float length = b.x - a.x, t = (frame - a.x) / length, u = 1 - t;
        return u * u * (1 + 2 * t) * a.y + t * t * (3 - 2 * t) * b.y +
               length * t * u * (u * slope(i - 1) - t * slope(i));
    }
    // Read as spans of frames in place of values.
    bool covers(float frame) const
    {
        return std::ranges::any_of(m_keys, [frame](Point key) { return frame >= key.x && frame <= key.y; });
    }

private:
    // The harmonic mean of the slopes to both sides never goes beyond a key.
    float slope(size_t i) const
    {
        if (i == 0 || i + 1 == m_keys.size()) return 0;
        const Point a = m_keys[i - 1], b = m_keys[i], c = m_keys[i + 1];
        const float before = (b.y - a.y) / (b.x - a.x), after = (c.y - b.y) / (c.x - b.x);
        // Where the direction changes the slope is 0, which also keeps the sum below from being 0.
        // Slopes of 1 and 3 give 1.5.
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    std::vector<Point> m_keys;
};

// The words a key line may begin with after its part; readMovements refuses others.
constexpr std::string_view Changes[] = {"x",     "y",     "turn", "size", "wide", "high",
                                        "alpha", "flush", "show", "from", "speed"};

// Sections that are one movement, played one after another.
struct Movement {
    // The first frame in the whole animation; the length grows with each section that carries on
    // the movement.
    int first = 0, length = 0;
    bool isLoop = false;
    // By part and what changes of it.
    std::map<std::pair<std::string, std::string>, Curve> curves;

    const Curve* curve(const std::string& part, const char* what) const
    {
        auto found = curves.find({part, what});
        return found == curves.end() ? nullptr : &found->second;
    }
    float at(const std::string& part, const char* what, float frame, float otherwise) const
    {
        const Curve* found = curve(part, what);
        return found ? found->at(frame) : otherwise;
    }
};

// Where a part stands, and all that hangs on it.
struct Stand {
    // Carries a point of the resting skeleton to where it is on this frame. Turn and scale are
    // summed up beside it because a pose needs them separately.
    Transform place;
    float turn = 0;
    Point scale{1, 1};
    float flush = 0;
    float alpha = 1;
};

// Keeps a reference to the movement, which must outlive it.
class Figure {
public:
    Figure(std::span<const Bone> bones, const Movement& movement) : m_bones(bones), m_movement(movement) {}

    // Starts from the holder's stand, worked out in the same way, and adds the bone's own changes.
    // Each holder must be in the skeleton, and no bone may hang on itself through others.
    Stand stand(const Bone& bone, float frame) const
    {
        auto of = [&](const char* what, float otherwise) {
            return m_movement.at(bone.name, what, frame, otherwise);
        };
        Stand stand;
        if (*bone.on) {
            const Bone& holder = *std::ranges::find(m_bones, std::string_view(bone.on), &Bone::name);
            stand = this->stand(holder, frame);
            // A late bone keeps the turn its holder had some frames ago. If the holder was at 20
            // degrees then and is at 30 now, the bone is turned back by 10 about its joint.
            if (bone.late > 0)
                turn(stand, bone.joint, this->stand(holder, before(frame, bone.late)).turn - stand.turn);
        }
        const float size = of("size", 1);
        const Point scale{of("wide", 1) * size, of("high", 1) * size};
        // The skeleton's y runs down, so the minus makes a positive "y" key lift the part.
        stand.place = stand.place * Transform{1, 0, 0, 1, of("x", 0), -of("y", 0)};
        turn(stand, bone.joint, of("turn", 0));
        // The shift keeps the joint in place: at x 10 and scale 2, 20 - 10 is 10 again.
        stand.place =
            stand.place *
            Transform{scale.x, 0, 0, scale.y, bone.joint.x * (1 - scale.x), bone.joint.y * (1 - scale.y)};
        stand.scale = {stand.scale.x * scale.x, stand.scale.y * scale.y};
        stand.flush = std::max(stand.flush, of("flush", 0));
        const Curve* show = m_movement.curve(bone.name, "show");
        // A "show" curve overrules the bone's usual state, and an "alpha" curve overrules both.
        // The holder's alpha is multiplied in, so what hangs on a hidden part is hidden too.
        const bool isShown = show ? show->covers(frame) : bone.shown == Bone::Shown::Always;
        stand.alpha *= of("alpha", isShown ? 1 : 0);
        return stand;
    }

private:
    static void turn(Stand& stand, Point about, float degrees)
    {
        const float angle = degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle),
                    s = std::sin(angle);
        // The last two numbers bring the point turned about back to where it was.
        stand.place =
            stand.place *
            Transform{c, s, -s, c, about.x - about.x * c + about.y * s, about.y - about.x * s - about.y * c};
        // In a mirror everything turns the other way.
        stand.turn += stand.scale.x * stand.scale.y < 0 ? -degrees : degrees;
    }
    // A loop takes earlier frames from its end: in 20 frames, 5 before frame 2 is 17. Other
    // movements stay at their first frame.
    float before(float frame, int frames) const
    {
        frame -= float(frames);
        if (frame >= 0) return frame;
        return m_movement.isLoop ? frame + float(m_movement.length) : 0;
    }

    std::span<const Bone> m_bones;
    const Movement& m_movement;
};

// Reads the lines in order: one with a length is a section, any other gives keys for a part. Stops
// at the first wrong line with its error, leaving what was read so far in the lists.
bool readMovements(const Recipe& recipe, std::vector<Movement>& movements, std::string& sections,
                   std::string& error)
{
    const std::span<const Bone> bones = skeletonNamed(recipe.kind());
    int frames = 0;
    // How the parts stand where a movement says nothing else.
    Movement rest;
    for (auto& line : recipe.parts) {
        bool isRight = true;
        if (line.size.width >= 1) {
            const int length = int(line.size.width);
            // "then" lengthens the movement before it, so it cannot come first. Sections of 20 and
            // 10 frames joined this way share keys over frames 0 to 29.
            if (!line.is("then"))
                movements.push_back({.first = frames, .isLoop = line.is("loop"), .curves = rest.curves});
            isRight = !movements.empty();
            if (isRight) movements.back().length += length;
            sections += "section " + line.path + " " + std::to_string(frames) + " " +
                        std::to_string(frames + length - 1) + "\n";
            frames += length;
        } else {
            isRight = line.words.size() > 1 && std::ranges::find(Changes, line.look()) != std::end(Changes) &&
                      std::ranges::find(bones, std::string_view(line.path), &Bone::name) != bones.end();
            Curve curve;
            for (size_t i = 1; isRight && i < line.words.size(); ++i) isRight = curve.add(line.words[i]);
            // Keys above the first section go to the rest, which each new movement copies. A later
            // line for the same part and change replaces the whole curve.
            Movement& movement = movements.empty() ? rest : movements.back();
            if (isRight) movement.curves[{line.path, line.look()}] = curve;
        }
        if (!isRight) {
            error = "line " + std::to_string(line.line) + ": " + line.path + " " + line.look();
            return false;
        }
    }
    return true;
}

}  // namespace

// Gives back an empty text and sets the error if the skeleton is unknown or a line is wrong.
// Options that are no numbers throw.
std::string writeRig(const Recipe& recipe, std::string& error)
{
    const std::span<const Bone> bones = skeletonNamed(recipe.kind());
    if (bones.empty()) error = "no skeleton " + recipe.kind();
    std::vector<Movement> movements;
    std::string sections;
    if (bones.empty() || !readMovements(recipe, movements, sections, error)) return {};

    const std::string number = recipe.name().substr(0, recipe.name().find('.'));
    const float zoom = recipe.number("scale", 1), ground = recipe.number("ground", 0),
                middle = recipe.number("middle", recipe.size.width / 2);
    char line[64];
    std::snprintf(line, sizeof line, "stage %g %g 30\n", double(recipe.size.width),
                  double(recipe.size.height));
    std::string pictures = line, layers;
    // Picture lines already written, with their numbers.
    std::map<std::string, int> numbers;
    int count = 0;
    // Who has the animation alone wears pictures of her own, and what she never shows is left out.
    const std::string worn = recipe.option("wears");
    for (const Bone& bone : bones) {
        // A bone without a picture gets no layer but still moves what hangs on it.
        if (!*bone.picture) continue;
        const auto isSeen = [&bone](const Movement& movement) {
            return std::ranges::any_of(std::array{"show", "from", "alpha"},
                                       [&](const char* what) { return movement.curve(bone.name, what); });
        };
        if (!worn.empty() && bone.shown != Bone::Shown::Always && std::ranges::none_of(movements, isSeen))
            continue;
        // Several parts may show the same picture.
        int first = count;
        for (int i = 0; i < bone.pictures; ++i) {
            // Only numbers above 1 are written: three pictures of "arm" from 1 on end in arm,
            // arm_2 and arm_3.
            const int which = bone.first + i;
            std::string picture = "picture " + number + "_" + bone.picture +
                                  (which > 1 ? "_" + std::to_string(which) : "") + ".png";
            if (!worn.empty() && (bone.first == 0 || bone.isOwn))
                picture += " " + worn + bone.name + (i > 0 ? "_" + std::to_string(i + 1) : "") + ".png";
            else if (!bone.isOwn)
                picture += " -";
            picture += "\n";
            // The whole line is the key, so the same picture from another source gets a number of
            // its own.
            auto [known, isNew] = numbers.insert({picture, count});
            if (i == 0) first = known->second;
            if (isNew) pictures += picture, ++count;
        }
        // The pivot is the joint's share of the picture, with y counted from the bottom: 10 below
        // the top of a height of 50 gives 0.8.
        std::snprintf(line, sizeof line, "layer%s pivot %.3f %.3f\n",
                      bone.shown == Bone::Shown::AsLight ? " add" : "",
                      double((bone.joint.x - bone.place.x) / bone.place.width),
                      double(1 - (bone.joint.y - bone.place.y) / bone.place.height));
        layers += line;
        Keys keys(layers, first);
        for (const Movement& movement : movements) {
            const Figure figure(bones, movement);
            std::vector<Pose> poses;
            for (int frame = 0; frame < movement.length; ++frame) {
                const Stand stand = figure.stand(bone, float(frame));
                const Point at = stand.place * bone.joint;
                // The stage's y runs up, the skeleton's down. With zoom 2, middle 100 and ground
                // 10, the point 5, -30 lands on 110, 70.
                Pose pose{{middle + at.x * zoom, ground - at.y * zoom}, stand.scale * zoom, stand.turn};
                pose.alpha = stand.alpha;
                pose.flush = stand.flush;
                // Pictures that follow one another do so once, from "from" on.
                const float from = movement.at(bone.name, "from", 0, -1);
                if (bone.pictures > 1) {
                    // The speed is in pictures per frame. From frame 4 at 0.5, three pictures last
                    // two frames each and are gone at frame 10. This replaces the alpha found by
                    // stand().
                    const int passed = int((float(frame) - from) * movement.at(bone.name, "speed", 0, 1));
                    if (from < 0 || float(frame) < from || passed >= bone.pictures)
                        pose.alpha = 0;
                    else
                        pose.picture = passed, pose.alpha = 1;
                }
                // Mirrors about the middle: with the middle at 100, 110 becomes 90. Width and turn
                // must change sign along with the place.
                if (recipe.is("mirrored"))
                    pose.place.x = 2 * middle - pose.place.x, pose.scale.x *= -1, pose.turn *= -1;
                poses.push_back(pose);
            }
            // Poses count from 0, so the movement's first frame goes with them.
            keys.write(movement.first, poses);
        }
    }
    return pictures + sections + layers;
}

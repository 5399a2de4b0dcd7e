/*
 * Builds the lists of bones that figures are put together from and hands them out by name. A list
 * runs from back to front for drawing, while the on names form a tree along which movement is
 * passed down; a bone may hang on one that comes later, as a person's weapon does on hand_r.
 * People share one list, made by makePerson, which makeRival and makeRusher then alter, while the
 * larger enemies have fixed tables. skeletonNamed gathers them on its first call and from then on
 * gives out views of the same lists.
 */
#include "art/Skeleton.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "art/Person.h"

// Left, top, width and height of a person's twelve parts. The sizes match the picture names in
// makePerson, so hair at 194 by 218 goes with 194x218; change both together. A foot ends at -68 +
// 72 = 4, a little below the ground line. makePerson looks places up by name, so its order of
// drawing, with arm_l before hand_l, need not match the order here.
const BodyPart bodyParts[12] = {
    {"hair", {-97, -392, 194, 218}},    {"hand_l", {-118, -204, 85, 145}}, {"arm_l", {-102, -212, 85, 83}},
    {"leg_l", {-46, -108, 45, 64}},     {"foot_l", {-47, -68, 45, 72}},    {"leg_r", {1, -108, 45, 64}},
    {"foot_r", {2, -68, 45, 72}},       {"body", {-74, -226, 148, 216}},   {"head", {-117, -398, 234, 222}},
    {"acc", {-136.5f, -432, 273, 226}}, {"arm_r", {17, -212, 85, 83}},     {"hand_r", {33, -204, 85, 145}},
};

namespace {

using Bones = std::vector<Bone>;

// A place starts at its top left corner, so half the size is taken off the middle: around({0, -6},
// 240, 50) gives {-120, -31, 240, 50}, a strip that reaches 19 below the ground line.
Rect around(Point middle, float width, float height)
{
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

// What may appear around an enemy: the ground it stands on, a circle of magic, and light.
const Bone Ground{"ground", "240x50", "all", around({0, -6}, 240, 50), {0, -6}};
// It hangs on nothing, so moving all does not carry it along, unlike Ground, which hangs on all.
// Its joint is its middle, so a turn spins it on the spot.
const Bone Circle{"circle", "500x500", "", around({0, 0}, 500, 500), {0, 0}, Bone::Shown::AsLight};
const Bone Ray{"ray", "1024x1024", "", around({0, -200}, 1024, 1024), {0, -200}, Bone::Shown::AsLight};

// The values at the end are late, first and pictures: no delay, then pictures 1 to 19 one after
// another.
Bone glitter(Point at)
{
    return {"glitter", "100x130", "", around(at, 100, 130), at, Bone::Shown::AsLight, 0, 1, 19};
}
// first tells where in the numbering the 35 pictures begin, so figures can have different smoke of
// one size: the dragon's 21 gives pictures 21 to 55, the bear's 7 gives 7 to 41. Unlike glitter
// and blast it is not drawn as light.
Bone smoke(Point at, int first)
{
    return {"smoke", "256x256", "", around(at, 256, 256), at, Bone::Shown::Sometimes, 0, first, 35};
}
// Seven pictures, from 1 on. The place is beside the figure: to the left for golem and summoned,
// to the right for the rival.
Bone blast(Point at)
{
    return {"blast", "256x256", "", around(at, 256, 256), at, Bone::Shown::AsLight, 0, 1, 7};
}

// The root, through which a movement of the whole figure goes. It has no picture, and its joint is
// the spot on the ground below the middle. It has to stand above the tables that copy it, since
// constants here are set up from top to bottom.
const Bone All{"all", "", "", {}, {0, 0}};
// For enemies that are one picture and not a set of limbs. Its place ends at -242 + 250 = 8, just
// below the ground, and it turns about a joint near its feet. Flash repeats the same place and
// joint and hangs on it by the name body, so the light stays exactly over the picture; change both
// together.
const Bone Whole{"body", "250x250", "all", {-125, -242, 250, 250}, {0, -6}};
// The same picture once more, as light over the first.
const Bone Flash{"flash", "250x250", "body", {-125, -242, 250, 250}, {0, -6}, Bone::Shown::AsLight};

// It rears at the right, and its head hangs over the field.
const Bones Dragon = {
    All,
    {"trunk", "", "all", {}, {300, -120}},
    {"heel_back", "230x168", "all", {96, -180, 230, 168}, {210, -96}},
    {"shoulder_skin", "241x178", "trunk", {180, -500, 241, 178}, {206, -342}, {}, 4},
    {"elbow_back", "335x184", "trunk", {-170, -250, 335, 184}, {70, -200}, {}, 2},
    {"claw_back", "209x146", "elbow_back", {-262, -120, 209, 146}, {-112, -72}, {}, 2},
    {"body", "368x292", "trunk", {24, -332, 368, 292}, {300, -120}},
    {"heel_front", "273x190", "all", {200, -176, 273, 190}, {330, -90}},
    {"neck_bottom", "290x221", "trunk", {76, -358, 290, 221}, {260, -200}},
    {"neck_middle", "218x204", "neck_bottom", {136, -424, 218, 204}, {236, -270}},
    {"neck_top", "335x317", "neck_middle", {10, -560, 335, 317}, {230, -330}},
    {"skull", "", "neck_top", {}, {100, -500}},
    {"gill_back", "191x281", "skull", {90, -620, 191, 281}, {118, -470}, {}, 3},
    {"horn_bottom", "266x227", "skull", {90, -620, 266, 227}, {130, -552}},
    {"horn_top", "367x250", "skull", {40, -800, 367, 250}, {84, -600}},
    {"gill_front", "181x266", "skull", {86, -600, 181, 266}, {118, -470}, {}, 3},
    {"chin", "362x275", "skull", {-228, -490, 362, 275}, {104, -462}},
    {"fire",
     "400x260",
     "skull",
     {-560, -450, 400, 260},
     {-160, -420},
     Bone::Shown::Sometimes,
     0,
     1,
     10,
     true},
    {"head", "434x335", "skull", {-262, -690, 434, 335}, {100, -500}},
    {"shoulder", "221x166", "trunk", {70, -300, 221, 166}, {178, -216}},
    {"arm", "222x149", "shoulder", {108, -262, 222, 149}, {180, -206}},
    {"elbow_front", "374x223", "arm", {10, -196, 374, 223}, {240, -132}, {}, 2},
    {"claw_front", "223x139", "elbow_front", {-66, -108, 223, 139}, {96, -56}, {}, 2},
    glitter({0, -300}),
    smoke({60, -300}, 21),
};

// A figure of floating stones around a dark core.
const Bones Golem = {
    All,
    {"back", "", "all", {}, {30, -250}},
    {"shoulder_back", "215x269", "back", {-230, -530, 215, 269}, {-110, -420}, {}, 2},
    {"join_back", "57x56", "shoulder_back", {-148, -308, 57, 56}, {-120, -280}},
    {"arm_back", "139x171", "shoulder_back", {-190, -300, 139, 171}, {-120, -280}, {}, 3},
    {"stone_back", "208x235", "arm_back", {-246, -196, 208, 235}, {-122, -156}, {}, 2},
    {"black_body", "243x217", "back", {-90, -424, 243, 217}, {30, -250}},
    {"waist", "315x219", "all", {-130, -219, 315, 219}, {30, 0}},
    {"body", "276x241", "back", {-106, -486, 276, 241}, {30, -250}, {}, 2},
    {"shoulder_front", "236x289", "back", {86, -560, 236, 289}, {160, -450}, {}, 3},
    {"join", "57x56", "shoulder_front", {166, -312, 57, 56}, {194, -284}},
    {"arm_front", "165x172", "shoulder_front", {114, -296, 165, 172}, {194, -284}, {}, 3},
    {"stone", "208x235", "arm_front", {88, -180, 208, 235}, {188, -150}, {}, 2},
    {"head", "264x254", "back", {-160, -612, 264, 254}, {0, -440}, {}, 4},
    {"black_head", "115x87", "head", {-130, -492, 115, 87}, {-72, -448}},
    {"eye", "54x52", "black_head", {-104, -474, 54, 52}, {-77, -448}},
    glitter({0, -300}),
    smoke({20, -300}, 8),
    blast({-150, -120}),
};

// A bear who carries an axe over his head.
const Bones BearChief = {
    Circle,
    All,
    Ground,
    Ray,
    {"trunk", "", "all", {}, {0, -130}},
    {"leg_back", "56x86", "all", {22, -126, 56, 86}, {48, -110}},
    {"foot_back", "71x81", "leg_back", {10, -78, 71, 81}, {48, -62}},
    {"leg", "56x86", "all", {-28, -124, 56, 86}, {0, -110}},
    {"foot", "71x81", "leg", {-40, -78, 71, 81}, {0, -62}},
    {"arm_r", "98x78", "trunk", {-112, -250, 98, 78}, {-40, -222}},
    {"hand_r", "52x66", "arm_r", {-130, -210, 52, 66}, {-92, -186}, {}, 2},
    {"waist", "138x108", "trunk", {-68, -184, 138, 108}, {0, -130}},
    {"chest", "", "trunk", {}, {0, -160}},
    {"body", "122x144", "chest", {-60, -280, 122, 144}, {0, -160}},
    {"ax", "447x409", "arm_l", {-322, -428, 447, 409}, {62, -100}, {}, 1},
    {"head", "180x162", "chest", {-102, -422, 180, 162}, {0, -280}, {}, 3},
    {"arm_l", "117x153", "chest", {26, -262, 117, 153}, {74, -228}},
    {"hand_l", "84x73", "arm_l", {24, -142, 84, 73}, {72, -124}},

    {"shoulder", "109x76", "chest", {18, -288, 109, 76}, {64, -240}, {}, 2},
    glitter({0, -200}),
    smoke({0, -200}, 7),
};

// A woman on a snake's body.
const Bones Serpent = {
    All,
    Ground,
    Ray,
    {"tail", "265x200", "all", {40, -204, 265, 200}, {60, -20}},
    {"snakebody1", "323x305", "all", {-132, -290, 323, 305}, {20, -20}},
    {"trunk", "", "snakebody1", {}, {0, -258}},
    {"arm_l1", "46x64", "trunk", {18, -348, 46, 64}, {30, -334}},
    {"arm_l2", "39x66", "arm_l1", {24, -306, 39, 66}, {44, -294}, {}, 2},
    {"hand_l", "36x43", "arm_l2", {14, -258, 36, 43}, {33, -248}, {}, 2},
    {"body", "73x56", "trunk", {-36, -298, 73, 56}, {0, -258}},
    {"bust", "", "trunk", {}, {0, -290}},
    {"skull", "", "bust", {}, {-4, -360}, {}, 2},
    {"hair", "233x174", "skull", {-116, -556, 233, 174}, {0, -440}, {}, 3},
    {"brest", "77x89", "bust", {-38, -368, 77, 89}, {0, -290}},
    {"face1", "131x140", "skull", {-70, -484, 131, 140}, {-4, -360}},
    {"face2", "131x140_2", "skull", {-70, -484, 131, 140}, {-4, -360}, Bone::Shown::Sometimes},
    {"arm_r1", "48x45", "bust", {-66, -348, 48, 45}, {-30, -334}},
    {"arm_r2", "72x46", "arm_r1", {-112, -332, 72, 46}, {-52, -312}, {}, 1},
    {"weapon", "222x151", "arm_r2", {-214, -382, 222, 151}, {-112, -314}, {}, 1},
    {"hand_r", "53x34", "arm_r2", {-138, -330, 53, 34}, {-100, -314}},
    glitter({0, -260}),
    smoke({0, -240}, 7),
};

// Compares the letters of the names, not their addresses. The entry found is read at once, so part
// has to be spelled as one of the names in bodyParts.
Rect placeOf(const char* part)
{
    return std::ranges::find(bodyParts, std::string_view(part), &BodyPart::name)->place;
}

// People, who look to the right. Over their own faces lie others that all share: they strike, are hurt, have
// fallen, are glad or blink.
Bones makePerson()
{
    // Joints of the right side, in the same space as the places. They form a chain along the arm:
    // arm_r turns about Shoulder, hand_r about Elbow and the weapon about Hand.
    constexpr Point Neck{0, -196}, Hips{0, -105}, Shoulder{40, -178}, Elbow{64, -152}, Hand{84, -117},
        Hip{20, -100}, Knee{23, -54};
    // Face lies within the head's place: it spans y -316 to -200, the head -398 to -176. The
    // middle of Blow is {150, -150}, which is given again below as its joint, so a change here
    // needs one there.
    constexpr Rect Face{-75, -316, 150, 116}, Blow{30, -250, 240, 200};
    // Mirrors a joint for the left limbs: Shoulder at x 40 becomes -40 at the same height.
    auto left = [](Point p) { return Point{-p.x, p.y}; };
    // The faces share size, place and joint and differ in name and picture number. As they hang on
    // head, they nod and turn with it.
    auto mood = [&](const char* name, int number) {
        return Bone{name, "150x116", "head", Face, Neck, Bone::Shown::Sometimes, 0, number, 1, true};
    };
    // Hair, head and acc reach the trunk through neck, so a bend of the trunk takes them along,
    // while the legs hang on all and stay where they are. The weapon comes before hand_r and is
    // therefore drawn behind the hand that holds it; that hand lies 100 from its left edge and at
    // half its height, 109 of 218. Hair trails by three frames, hand_l and acc by one.
    return {
        {"all", "", "", {}, Hips},
        {"trunk", "", "all", {}, Hips},
        {"neck", "", "trunk", {}, Neck},
        {"hair", "194x218", "neck", placeOf("hair"), Neck, {}, 3},
        {"arm_l", "85x83", "trunk", placeOf("arm_l"), left(Shoulder)},
        {"hand_l", "85x145", "arm_l", placeOf("hand_l"), left(Elbow), {}, 1},
        {"leg_l", "45x64", "all", placeOf("leg_l"), left(Hip)},
        {"foot_l", "45x72", "leg_l", placeOf("foot_l"), left(Knee)},
        {"leg_r", "45x64_2", "all", placeOf("leg_r"), Hip},
        {"foot_r", "45x72_2", "leg_r", placeOf("foot_r"), Knee},
        {"body", "148x216", "trunk", placeOf("body"), Hips},
        {"weapon", "378x218", "hand_r", {Hand.x - 100, Hand.y - 109, 378, 218}, Hand},
        {"arm_r", "85x83_2", "trunk", placeOf("arm_r"), Shoulder},
        {"hand_r", "85x145_2", "arm_r", placeOf("hand_r"), Elbow},
        {"head", "234x222", "neck", placeOf("head"), Neck},
        mood("fierce", 1),
        mood("hurt", 2),
        mood("fallen", 3),
        mood("glad", 4),
        mood("blink", 5),
        {"acc", "273x226", "neck", placeOf("acc"), Neck, {}, 1},
        {"blow", "240x200", "all", Blow, {150, -150}, Bone::Shown::Sometimes, 0, 1, 3},
    };
}

// The same as an enemy, whose arms have each other's names.
Bones makeRival()
{
    Bones bones = makePerson();
    // Swaps pictures and nothing else: arm_l gets 85x83_2 and arm_r gets 85x83, while names,
    // places and joints stay. The else keeps a picture that was just swapped from being swapped
    // straight back.
    for (Bone& bone : bones)
        for (auto [theirs, ours] : {std::pair{"85x83", "85x83_2"}, {"85x145", "85x145_2"}})
            if (bone.picture == std::string_view(theirs))
                bone.picture = ours;
            else if (bone.picture == std::string_view(ours))
                bone.picture = theirs;
    // The string_view makes this compare letters, where two char pointers would compare addresses.
    // The rival gets blast, added below, in place of blow.
    std::erase_if(bones, [](const Bone& bone) { return bone.name == std::string_view("blow"); });
    // Goes in first, so it is drawn behind the rest. It equals Ground except that it hangs on
    // nothing, so the ground keeps still when the figure moves.
    bones.insert(bones.begin(), {"ground", "240x50", "", around({0, -6}, 240, 50), {0, -6}});
    // Added last, so they are drawn over the figure. The smoke runs from picture 8 to 42.
    bones.insert(bones.end(), {glitter({0, -160}), smoke({0, -160}, 8), blast({170, -130})});
    return bones;
}

// One who plays a rush, with her whirlwind or her kettle and the light of her blows.
Bones makeRusher()
{
    Bones bones = makePerson();
    // The lights added below take the place of the shared blow.
    std::erase_if(bones, [](const Bone& bone) { return bone.name == std::string_view("blow"); });
    // clang-format off
    const auto light = [](const char* name, const char* picture, Point at, float width, float height, int first,
                          int pictures) {
        // Such a light hangs on nothing and has its joint in its middle, so it does not follow the
        // body and turns on the spot.
        return Bone{name, picture, "", around(at, width, height), at, Bone::Shown::AsLight, 0, first, pictures};
    };
    // Drawn in front of her, as they come after her last bone. Of these, wind alone hangs on all
    // and goes where she goes. sparks begins at 3 and has six pictures, so it ends at 8. The joint
    // of kettle lies at y 60, below the ground but still within its place, which ends at 88.
    bones.insert(bones.end(),
                 {{"wind", "200x260", "all", around({0, -190}, 200, 260), {0, -70}, Bone::Shown::Sometimes, 0, 1, 14, true},
                  {"brew", "453x397", "", around({0, -190}, 453, 397), {0, -190}, Bone::Shown::Sometimes, 0, 1, 1},
                  {"kettle", "433x416", "", around({0, -120}, 433, 416), {0, 60}, Bone::Shown::Sometimes, 0, 1, 1},
                  {"drop", "147x168", "", around({0, -330}, 147, 168), {0, -330}, Bone::Shown::Sometimes, 0, 1, 1},
                  light("flame", "220x200", {120, -150}, 220, 200, 1, 8),
                  light("flash", "256x256", {120, -160}, 256, 256, 1, 2),
                  light("blast", "256x256", {120, -160}, 256, 256, 1, 7),
                  light("sparks", "256x256", {120, -160}, 256, 256, 3, 6),
                  light("cut", "440x400", {120, -180}, 440, 400, 1, 3)});
    // clang-format on
    return bones;
}

}  // namespace

// The view stays good until the program ends, since it points into lists that are kept and not
// changed once they are made.
std::span<const Bone> skeletonNamed(std::string_view name)
{
    // Made once, on the first call. monster is one picture with its light, ground and glitter;
    // summoned adds Circle, Ray, smoke and blast to that.
    static const std::map<std::string_view, Bones> all = {
        {"monster", {All, Ground, Whole, Flash, glitter({0, -110})}},
        {"summoned",
         {All, Circle, Ground, Ray, Whole, Flash, glitter({0, -110}), smoke({0, -120}, 8),
          blast({-150, -90})}},
        {"bear", BearChief},
        {"dragon", Dragon},
        {"golem", Golem},
        {"person", makePerson()},
        {"rival", makeRival()},
        {"rusher", makeRusher()},
        {"snake", Serpent},
    };
    auto found = all.find(name);
    // A vector becomes a span here without its bones being copied.
    return found == all.end() ? std::span<const Bone>() : found->second;
}

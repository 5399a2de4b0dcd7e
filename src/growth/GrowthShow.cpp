/*
 * Stages the show of a base that takes in its materials. The constructor sets up a back film, the
 * figure of the base and a front film whose placeholder pictures are replaced by the materials'
 * thumbnails. playTo then lines up the sections of the film with their sounds and gestures, up to
 * an end that the derived class names. With that end comes the call of grown(), and its repeat
 * lasts until a tap.
 */
#include "growth/GrowthShow.h"

#include <algorithm>

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "ui/animations/MotionAnim.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

constexpr int MostSweeps = 5;

std::string filmPath(const char* folder, const char* name, const char* part)
{
    // The part is used twice: "Powerup/Powerup", "PowerUp" and "Front" give
    // "Powerup/PowerupFront/PowerUpFront.sam".
    return fill("%s%s/%s%s.sam", folder, part, name, part);
}

void setScene(Animation& back, const std::string& name)
{
    back.replacePicture(name + "Back_640x1136.jpg", "Powerup/BG.png");
    back.replacePicture(name + "Back_500x500.png", "All/MagicCircle/MagicCircle.png");
    MotionLib::putPictures(back, {(name + "Back_256x256").c_str(), "All/Anim/Fireworks/%d.png", 1, 19});
}

// The places of a thumbnail's parts follow one another, and each has a light of three pictures.
void addMaterial(Animation& front, const std::string& name, int place, const _CharaData& chara)
{
    using namespace CharaLib;
    // Places count from 1. Place 1 owns the pictures 1 to 3 of size 114x118, and place 2 owns 4 to
    // 6; of size 31x31, place 2 has 4 for the tribe and 3 for the attribute. A light has one
    // picture per place in each of its sizes.
    const struct {
        const char* size;
        int number;
        std::string picture;
    } Parts[] = {
        {"114x118", 3 * place - 2, getThumBgPath(chara.attr_id, chara.rare_id)},
        {"114x118", 3 * place - 1, getThumFullPath(chara.chara_id)},
        {"114x118", 3 * place, getThumFramePath(chara.rare_id)},
        {"31x31", 2 * place, getThumTribePath(chara.tribe_id, chara.rare_id)},
        {"31x31", 2 * place - 1, getThumAttrPath(chara.attr_id, chara.rare_id)},
        {"128x128", place, "All/Anim/AlEf/AlEf3.png"},
        {"256x256", place, "All/Anim/AlEf/AlEf2.png"},
        {"512x512", place, "All/Anim/AlEf/AlEf1.png"},
    };
    for (const auto& [size, number, picture] : Parts)
        front.replacePicture(MotionLib::placeName(fill("%sFront_%s", name, size), number), picture);
}

}  // namespace

// charas must hold at least the base, since front() is taken unchecked. Eight materials get five
// sweeps, three get three.
GrowthShow::GrowthShow(const Films& films, const std::vector<_CharaData>& charas)
    : m_kind(films),
      m_base(charas.front()),
      m_sweeps(std::min(static_cast<int>(charas.size()) - 1, MostSweeps))
{
    setScene(*addFilm(filmPath(films.folder, films.name, "Back")), films.name);
    m_figure = addChara(m_base, {0, -16});
    Animation* front = addFilm(filmPath(films.folder, films.name, "Front"));
    // Materials beyond the film's places are left without a picture. The loop starts at 1 because
    // 0 is the base.
    const size_t count = std::min(charas.size() - 1, films.places);
    for (size_t place = 1; place <= count; ++place)
        addMaterial(*front, films.name, static_cast<int>(place), charas[place]);
}

void GrowthShow::playTo(const std::string& end, const char* gesture)
{
    // Builds the path now and returns a function that plays it when its stage comes.
    const auto sound = [](const char* name) {
        return [path = fill("SE/All/%s.wav", name)] { Sound::playEffect(path); };
    };
    std::vector<Stage> stages{{"start", [this] { act(CharaAnimLib::Fall); }},
                              {"appear", sound("AnimThumAppear")},
                              {"change", sound("AnimThumChange")},
                              {"move", sound("AnimThumMove")},
                              {"ch_charge", [this, play = sound("AnimThumMove")] {
                                   act(CharaAnimLib::Charge);
                                   play();
                               }}};
    // With "skip%d" and three materials these are the sections skip1, skip2 and skip3; a base
    // without materials has none.
    for (int sweep = 1; sweep <= m_sweeps; ++sweep) stages.push_back({fill(m_kind.sweep, sweep)});
    stages.push_back({"skip_target", sound("AnimSuccess")});
    // The gesture is kept as a bare pointer, so its text must live until the show ends.
    const auto celebrate = [this, gesture] {
        Sound::playBGM("Jingle/All/Get.m4a", false);
        act(CharaAnimLib::HighJump, gesture);
        grown();
    };
    stages.push_back({end, celebrate, Lasts::Frame, Goal});
    // The film needs a second section for each end, such as "success_repeat" for "success".
    stages.push_back({end + "_repeat", nullptr, Lasts::UntilTap});
    play(std::move(stages));
}

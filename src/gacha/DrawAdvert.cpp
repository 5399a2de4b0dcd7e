/*
 * Plays the advert of a draw as an endless round, driven by the end of each section. changeGacha
 * sets the draw's pictures and starts the first section; animationEnded then introduces the next
 * character or begins the round again. m_next holds the position in m_charas, and introduce must
 * exchange the pictures before the section is played. The same film is used throughout, so a
 * change of draw or character replaces only what its places show.
 */
#include "gacha/DrawAdvert.h"

#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ScrollView.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

constexpr const char *Free = "free", *Introduction = "introduction";

// The places of a character's own pictures, by their names. Not everybody has hair that hangs free, or wears
// something on the head.
struct Place {
    const char* place;
    const char* part;
    bool isOptional = false;
};
// Each entry pairs a placeholder of the film with the name that is filled into the character's
// path.
constexpr Place Parts[] = {
    {"Ad_85x83.png", "arm_l"},      {"Ad_85x145.png", "hand_l"},  {"Ad_45x64.png", "leg_l"},
    {"Ad_45x72.png", "foot_l"},     {"Ad_45x64_2.png", "leg_r"},  {"Ad_45x72_2.png", "foot_r"},
    {"Ad_148x216.png", "body"},     {"Ad_234x222.png", "head"},   {"Ad_85x83_2.png", "arm_r"},
    {"Ad_85x145_2.png", "hand_r"},  {"Ad_524x683.png", "bustup"}, {"Ad_194x218.png", "hair", true},
    {"Ad_273x226.png", "acc", true}};
constexpr Place Texts[] = {{"Ad_83x20.png", "name"},
                           {"Ad_200x52.png", "pas_skill_detail"},
                           {"Ad_200x52_2.png", "act_skill_detail"},
                           {"Ad_280x89.png", "phrase_top"},
                           {"Ad_262x60.png", "phrase_bottom"}};

}  // namespace

DrawAdvert::DrawAdvert(uint32_t gacha_id, std::vector<_GachaDetailData> charas)
{
    auto film = MotionLib::makeAnim("Gacha/Ad/Ad.sam", 1, this);
    film->replacePicture("Ad_500x500.png", "All/MagicCircle/MagicCircle.png");

    setContentSize(film->contentSize());
    auto stage = Node::create();
    stage->setContentSize(contentSize());
    // m_film has to be set before changeGacha is called below, which replaces pictures in it and
    // plays it.
    m_film = placeMiddle(*stage, std::move(film), contentSize().middle());
    addChild(ScrollView::create(contentSize(), std::move(stage)))->setScrollEnabled(false);
    changeGacha(gacha_id, std::move(charas));
}

void DrawAdvert::changeGacha(uint32_t gacha_id, std::vector<_GachaDetailData> charas)
{
    m_charas = std::move(charas);
    // Starting from zero keeps a position in the former list from being used on the new one.
    m_next = 0;
    // The path is a pattern with a gap for the picture's name, filled once for each of the two
    // places.
    const std::string own = GachaLib::getAdGachaFullPath(gacha_id);
    m_film->replacePicture("Ad_560x311.png", fill(own, Free));
    m_film->replacePicture("Ad_494x311.png", fill(own, "bg"));
    m_film->play(Free);
}

RefPtr<Sprite> DrawAdvert::makePicture(uint32_t gacha_id)
{
    const std::string path = fill(GachaLib::getAdGachaFullPath(gacha_id), Free);
    return Files::exists(path) ? Sprite::create(path) : nullptr;
}

void DrawAdvert::animationEnded(int, const std::string&)
{
    // Returning without another play ends the round here.
    if (m_isFreeOnly) return;
    // With two characters the sections run: free, first, second, free. With none, the draw's own
    // section simply repeats.
    if (m_next < m_charas.size()) {
        introduce(m_charas[m_next++]);
        return m_film->play(Introduction);
    }
    m_next = 0;
    m_film->play(Free);
}

void DrawAdvert::introduce(const _GachaDetailData& chara)
{
    const std::string parts = CharaLib::getMiniFullPath(chara.chara_id),
                      texts = GachaLib::getAdCharaFullPath(chara.chara_id);
    for (const auto& [place, part, isOptional] : Parts)
        MotionLib::putPart(*m_film, place, fill(parts, part), isOptional);
    for (const auto& [place, part, isOptional] : Texts) MotionLib::putPart(*m_film, place, fill(texts, part));
    MotionLib::putNumber(*m_film, {"Ad_11x14", 6, 10, "Gacha/Number/%d.png"}, chara.max_at);
    MotionLib::putNumber(*m_film, {"Ad_11x14", 1, 5, "Gacha/Number/%d.png"}, chara.max_hp);
}

/*
 * Lays out the window of one character from its catalogue data. The constructor places the still
 * picture, stars, texts and signs at once, and notes where the moving figure belongs. A tenth of a
 * second later showFigure adds that figure, using the motion, the character id and the place kept
 * in the members.
 */
#include "gacha/CharaWindow.h"

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "ui/animations/CharaAnimLib.h"
#include "ui/Column.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

// Where the texts begin, and how many letters a line of a skill has.
constexpr float TextX = 188;
constexpr int Letters = 16;

void addSkill(std::vector<Block>& lines, const char* label, const std::string& name,
              const std::string& detail)
{
    lines.emplace_back(Sprite::create(label), 2);
    lines.emplace_back(fill("【%s】", name), 8, White);
    std::vector<std::string> texts = Str::splitLenStr(detail, Letters);
    // Exactly two lines, whatever the text's length: a short one is filled up with a wide space,
    // and pieces beyond the second are dropped. So both skills take the same number of lines in
    // each window.
    texts.resize(2, "　");
    for (const std::string& text : texts) lines.emplace_back(text, 7, White);
}

}  // namespace

CharaWindow::CharaWindow(const _GachaDetailData& chara, Pixels size, float ground)
    : m_motion_id(chara.motion_id), m_chara_id(chara.chara_id)
{
    setContentSize(size.points());
    setAnchor(0.5f, 0.5f);
    placeCorner(*this, LayoutLib::makeWindow(LayoutLib::Window::GrayNavyBlue, size), {});

    auto picture = CharaLib::makeBustUpChara(chara.chara_id);
    picture->setMirrored(true);
    picture->setScale(0.425f);
    // Sizes are read before the node is handed over, because the pointer is empty once it has been
    // moved from. The corners below are worked out beforehand for the same reason.
    const Size pictureSize = picture->drawnSize();
    placeCorner(*this, std::move(picture), {0, ground});
    // The middle of the figure's lower edge: 8 to the right of the still picture and on the same
    // ground.
    m_figurePlace = {pictureSize.width + 8, ground};

    auto stars = NumberLib::makeStarPicture(chara.rare_id);
    stars->setScale(0.5f);
    const Point starsCorner{m_figurePlace.x + 6, height() - stars->drawnSize().height};
    placeCorner(*this, std::move(stars), starsCorner);

    std::vector<Block> lines{
        {sideBySide({CharaLib::makeRareStr(chara.rare_id), makeText(chara.name, 10)}, 4)},
        {fill("最高攻擊　%d", chara.max_at), 10, White},
        {fill("最高體力　%d", chara.max_hp), 10, White},
        {fill("( 初期攻擊　%d )", chara.min_at), 7, White},
        {fill("( 初期體力　%d )", chara.min_hp), 7, White}};
    addSkill(lines, "Gacha/PasSkillLabel.png", chara.pas_skill_name, chara.pas_skill_detail);
    addSkill(lines, "Gacha/ActSkillLabel.png", chara.act_skill_name, chara.act_skill_detail);
    auto texts = makeColumn(lines, 1, Align::Left);
    const float top = height() - 4;
    const Point textsCorner{TextX, top - texts->height()};
    placeCorner(*this, std::move(texts), textsCorner);

    auto signs = sideBySide({CharaLib::makeTribe(chara.tribe_id, chara.rare_id),
                             CharaLib::makeAttr(chara.attr_id, chara.rare_id)},
                            2);
    // Counted from the middle of the signs, so that their right edge ends 4 inside the window.
    const Point signsMiddle{width() - 4 - signs->width() / 2, top - 26};
    placeMiddle(*this, std::move(signs), signsMiddle);
    // The page opens before all of them are read.
    once(&CharaWindow::showFigure, 0.1f);
}

void CharaWindow::showFigure()
{
    auto figure = CharaAnimLib::create(m_motion_id, m_chara_id, CharaAnimLib::NoWeapon, 0, 0, nullptr, 0.6f);
    figure->playSection(CharaAnimLib::Stand, true);
    // Half the figure's height is added because it is placed by its middle; its lower edge then
    // rests on the ground.
    const Point middle = m_figurePlace + Point{0, figure->drawnSize().height / 2};
    placeMiddle(*this, std::move(figure), middle);
}

/*
 * Plays the drawn cards one after another over two films and then lays them all out in a frame.
 * The constructor builds the films, one character node and the badge, and starts the stages of the
 * first card. Each run of stages ends in played(), which either moves m_shown on and plays the
 * next run or calls showAll(). Within a run, breakCrystal() clears what the card before left
 * behind, and show() then puts up the card at m_shown. The light of a card picks the sections of
 * the film that are played for it.
 */
#include "gacha/DrawShow.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/StatusPanel.h"

namespace {

// The frame has room for so many cards.
constexpr size_t Columns = 2, Cards = 14;
constexpr float CardGap = 4;

// What the films call the light of a rarity.
std::string lightOf(const DrawShow::Drawn& drawn)
{
    // The result completes section names such as "flag_SR" or "result_pt", so it has to match the
    // films letter for letter.
    const _Define& d = define();
    const struct {
        int rarity;
        const char* name;
    } Lights[] = {{d.DEF_RARE_N, "N"},
                  {d.DEF_RARE_HN, "HN"},
                  {d.DEF_RARE_R, "R"},
                  {d.DEF_RARE_SR, "SR"},
                  {d.DEF_RARE_UR, "UR"}};
    for (const auto& [rarity, name] : Lights)
        if (drawn.rarity == rarity) return name;
    // A character of a rarity not in the table is shown in "N", and what is no character in "pt".
    return drawn.chara.chara_id ? "N" : "pt";
}

}  // namespace

// For the GAME type R alone is announced, so even an SR stays unannounced there. Every other type
// announces SR and UR.
bool DrawShow::announces(int8_t gachaType, int rarity)
{
    const _Define& d = define();
    if (gachaType == d.DEF_GACHA_TYPE_GAME) return rarity == d.DEF_RARE_R;
    return rarity == d.DEF_RARE_SR || rarity == d.DEF_RARE_UR;
}

DrawShow::DrawShow(std::vector<Drawn> drawn, Taps taps) : m_drawn(std::move(drawn)), m_taps(taps)
{
    Animation* back = addFilm("Gacha/GachaBack/GachaBack.sam");
    back->replacePicture("GachaBack_640x1136.jpg", "All/BG/Library.png");
    back->replacePicture("GachaBack_500x500.png", "All/MagicCircle/MagicCircle.png");
    Animation* front = addFilm("Gacha/GachaFront/GachaFront.sam");
    front->replacePicture("GachaFront_500x500.png", "All/MagicCircle/MagicCircle.png");
    front->replacePicture("GachaFront_331x138.png", "All/Msg/MsgFrame.png");
    MotionLib::putPictures(*front, {"GachaFront_256x256", "All/Anim/Fireworks/%d.png", 1, 19});

    // One node serves all characters: it is made with the first one, and show() swaps the motion
    // for each later one. When no character was drawn, m_chara stays null. An entry with a
    // chara_id therefore implies that the node exists, which show() relies on.
    const auto first = std::ranges::find_if(m_drawn, [](const Drawn& one) { return one.chara.chara_id; });
    if (first != m_drawn.end()) m_chara = addChara(first->chara, place() - contentSize().middle(), 1.2f);
    auto badge = MotionLib::makeAnim(MotionLib::Motion::New);
    // The badge is measured here because the next line moves it away. Its middle comes to lie left
    // of the screen's middle, by its own width and 12 more.
    const Point corner{width() / 2 - badge->width() - 12, place().y + badge->height()};
    m_badge = placeMiddle(*this, std::move(badge), corner);
    m_badge->setVisible(false);
    // Comes last, since the callbacks of the stages use m_chara and m_badge.
    play(stages());
}

Point DrawShow::place() const
{
    return contentSize().middle() + Point{2, -34};
}

std::vector<StagedScene::Stage> DrawShow::stages()
{
    // Without this, drawn(0) would reach into an empty vector. No stages means that nothing is
    // revealed.
    if (m_drawn.empty()) return {};
    const std::string light = lightOf(drawn(m_shown));
    // With Taps::Skip the first flag stage and the result are marked as goals; with GoOn no stage
    // is.
    const bool isGoal = m_taps == Taps::Skip;
    std::vector<Stage> stages;
    // Only the first card has the opening; later ones begin at "skippoint". A third card that is
    // an SR with a flag thus gives skippoint, flag_SR, flag2_SR, flag3_SR, result_SR,
    // result_SR_repeat.
    if (m_shown == 0) stages.push_back({"start", [] { Sound::playEffect("SE/Gacha/CrystalCrack.wav"); }});
    stages.push_back({"skippoint", [this] { breakCrystal(); }});
    if (drawn(m_shown).hasFlag) {
        stages.push_back({"flag_" + light, nullptr, Lasts::Section, isGoal});
        stages.push_back({"flag2_" + light, nullptr, Lasts::UntilTap});
        stages.push_back({"flag3_" + light});
    }
    // show() hangs on a stage of a single frame, apart from the repeated section, so that it runs
    // once per card and not with each repetition.
    stages.push_back({"result_" + light, [this] { show(); }, Lasts::Frame, isGoal});
    // Whoever may not skip has knocked at the crystal, and is still knocking.
    stages.push_back({"result_" + light + "_repeat", nullptr, Lasts::UntilTap, false, isGoal ? 0 : 1.5f});
    return stages;
}

// Undoes show() before the next card: the jingle, the character, the badge, and through hide()
// whatever a derived class has revealed. It also runs for the first card, where it ends the music
// that was playing before.
void DrawShow::breakCrystal()
{
    Sound::stopBGM();
    Sound::playEffect("SE/Gacha/CrystalBreak.wav");
    if (m_chara) {
        m_chara->setVisible(false);
        m_chara->pause();
    }
    m_badge->setVisible(false);
    hide();
}

void DrawShow::show()
{
    const Drawn& shown = drawn(m_shown);
    // For other things the character node is left as breakCrystal() hid it.
    if (shown.chara.chara_id) {
        m_chara->replaceAnim(shown.chara.motion_id, shown.chara.chara_id, CharaAnimLib::NoWeapon, 0);
        act(CharaAnimLib::Fall, CharaAnimLib::SwingHand);
    }
    // Called for characters too, so an override has to tell by the index whether there is
    // something to show.
    reveal(m_shown);
    m_badge->setVisible(shown.isNew);
    if (shown.isNew) m_badge->play("start", true);
    Sound::playBGM("Jingle/All/Get.m4a", false);
}

void DrawShow::played()
{
    // Adding on the left keeps the test right for an empty list, where size() - 1 would wrap
    // around. With three cards, m_shown goes 0, 1, 2, and the end of the third run opens the
    // frame.
    if (m_shown + 1 >= m_drawn.size()) return showAll();
    ++m_shown;
    play(stages());
}

Block DrawShow::makeCard(size_t index)
{
    return CharaLib::makeSimpleStatusFrame(drawn(index).chara);
}

void DrawShow::showAll()
{
    // An empty card is made just to be measured, so that gaps take the same room as cards.
    const Size size = CharaLib::makeSimpleFrame()->contentSize();
    const auto makeGap = [size] {
        auto gap = Node::create();
        gap->setContentSize(size);
        return gap;
    };
    std::vector<Block> rows;
    // Fills at least 14 places: 11 cards get 3 gaps in 7 rows. More cards add rows, and an odd
    // number is filled up, so 15 cards take 8 rows with one gap.
    for (size_t index = 0; index < std::max(m_drawn.size(), Cards); index += Columns) {
        std::vector<RefPtr<Node>> row;
        for (size_t place = index; place < index + Columns; ++place)
            row.push_back(place < m_drawn.size() ? makeCard(place).node : makeGap());
        rows.emplace_back(sideBySide(row, CardGap));
    }
    // m_next has to be set before listed(), because an override may call setNextEnabled(), which
    // uses it unchecked.
    m_next = showResult(
        PopupLib::Frame::Big, {makeColumn(rows, CardGap)}, [this] { next(); }, "Popup/Button/Next.png");
    listed();
}

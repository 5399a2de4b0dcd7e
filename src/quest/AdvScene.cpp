/*
 * Plays a parsed script shot by shot: open starts a shot, showPage sets up one of its pages, and
 * write adds the letters as frames pass. A tap first completes the page, then turns it, and past
 * the last page the script names the next shot or none, which ends the scene. An answer is stored
 * by its shot, so that the shot shows it when the story comes back. Each page shown is also kept
 * in m_read, which feeds the log and tells the first shot opened from later ones.
 */
#include "quest/AdvScene.h"

#include <algorithm>

#include "core/KeypadLayer.h"
#include "core/SettingLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/chara/CharaLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"

namespace {

constexpr Color Ink{98, 98, 98};
constexpr Color AnswerInk{229, 2, 229};

// What stands in front of what. A character who listens stands behind the one who speaks.
enum Depth { Listening = 1, Speaking, Emotion, Name, Window = 10, Balloon, Choice, Log };

// A motion such as "talk" speaks, "talk_back" only listens. An empty motion counts as silent too,
// although the figure then stays as it was.
bool speaks(const AdvCharacter& character)
{
    return !character.motion.empty() && character.motion != "delete" &&
           character.motion.find("_back") == std::string::npos;
}

std::string nameOf(const AdvCharacter& character)
{
    return character.name == "delete" ? "" : character.name;
}

enum Manner { Held, Once, Loop };

// No section leaves it as it is, and "delete" hides it.
void play(Animation& animation, const std::string& section, Manner manner)
{
    // Leaving early keeps both the visibility and the running section, so a shot needs to name
    // only what changes. The visibility is set before the test below, so a figure hidden by an
    // earlier "delete" comes back with its next section.
    if (section.empty()) return;
    animation.setVisible(section != "delete");
    if (!animation.isVisible()) return;
    if (manner == Held)
        animation.hold(section);
    else
        animation.play(section, manner == Loop);
}

}  // namespace

// The size of m_answers is read from m_script, which works because the header declares m_script
// first. The opacity is kept as m_veil because openLog sets it to 0 and closeLog has to bring it
// back.
AdvScene::AdvScene(const Routes::Story& story)
    : ColorLayer(story.isDark ? Color{0, 0, 0, 200} : Color{0, 0, 0, 160}),
      m_script(parseAdvScript(story.script, UserLib::readStatusData().name)),
      m_shown(story.shown),
      m_veil(opacity()),
      m_answers(m_script.shots.size())
{
    KeypadLayer::addCallbackFunc(this, bind(this, &AdvScene::closeLog));
    // While the constructor runs this scene cannot be on top of the director yet, so the end is
    // put off instead of popping here. Nothing else is built in this case, and the member pointers
    // stay null.
    if (m_script.shots.empty()) {
        once(&AdvScene::end);
        return;
    }
    setTouchEnabled(true);
    // The window comes first, because addSide measures it and hangs the balloon in it. open needs
    // the window and both sides, as it fills them at once.
    addWindow(story.canSkip);
    m_left = addSide(true);
    m_right = addSide(false);
    open(0);
    everyFrame(&AdvScene::write, 0.25f);
}

void AdvScene::addWindow(bool canSkip)
{
    auto window = Sprite::create("Adv/Window.png");
    window->setPosition(width() / 2, window->height() / 2);
    m_window = addChild(std::move(window), Window);

    auto log = MenuItem::create("Adv/LogButton.png", bind(this, &AdvScene::openLog));
    log->easeTouch();
    const Point corner = log->contentSize().middle() + Point{6, 4};
    placeButton(*m_window, std::move(log), corner);
    auto skip = MenuItem::create("Adv/SkipButton.png", bind(this, &AdvScene::skip));
    skip->setDisabledPicture(Sprite::create("Adv/SkipDisable.png"));
    skip->setEnabled(canSkip);
    skip->easeTouch();
    const float right = m_window->width() - skip->width() / 2 - 6;
    placeButton(*m_window, std::move(skip), {right, corner.y});

    auto pageEnd = MotionLib::makeAnim(MotionLib::Motion::NextIcon);
    pageEnd->play("start", true);
    const float height = pageEnd->drawnSize().height;
    m_pageEnd = placeMiddle(*m_window, std::move(pageEnd), {m_window->width() / 2, height / 2 + 24});

    // The box is measured in letters. It is 2.5 letters narrower than the window and starts 1.4
    // from the left, which leaves 1.1 on the right; 1.5 stay free below and 0.5 above.
    const Size letter = makeText("永", 16)->contentSize();
    const Size box{m_window->width() - 2.5f * letter.width, m_window->height() - 2 * letter.height};
    m_text = placeCorner(*m_window, makeText("", 16, Ink, box, Align::Left),
                         {1.4f * letter.width, 1.5f * letter.height});
}

AdvScene::Side AdvScene::addSide(bool isLeft)
{
    // The pictures are those of the right side.
    const float outwards = isLeft ? -1 : 1;
    const float top = m_window->height();
    Side side;

    auto figure = MotionLib::makeAnim(MotionLib::Motion::Npc);
    figure->setMirrored(isLeft);
    figure->setVisible(false);
    const Size size = figure->drawnSize();
    // Each figure's inner edge lies on the middle of the screen. On a screen 320 wide, figures of
    // 200 have their middles at 60 and 260 and meet at 160.
    const Point middle{(width() + outwards * size.width) / 2, top + size.height / 2 - 28};
    side.figure = placeMiddle(*this, std::move(figure), middle);

    auto emotion = MotionLib::makeAnim(MotionLib::Motion::Emot);
    emotion->setVisible(false);
    emotion->setZ(Emotion);
    side.emotion =
        placeMiddle(*this, std::move(emotion), middle + Point{-10 * outwards, size.height / 2 - 12});

    auto plate = Sprite::create("Adv/NameFrame.png");
    plate->setMirrored(isLeft);
    plate->setZ(Name);
    const Size frame = plate->contentSize();
    side.name = placeMiddle(*plate, makeText("", 12), frame.middle() + Point{0, 2});
    // The outer edge of the plate lies flush with that of the window, which is centred: with both
    // screen and window 320 wide, plates of 120 have their middles at 60 and 260.
    placeMiddle(*this, std::move(plate),
                {(width() + outwards * (m_window->width() - frame.width)) / 2, top + frame.height / 2 + 4});

    auto balloon = Sprite::create("Adv/Balloon.png");
    balloon->setMirrored(isLeft);
    balloon->setZ(Balloon);
    // The balloon leans inwards from the figure, 1.5 of its widths to the right on the left side
    // and 2 to the left on the right side.
    const Point tail{middle.x + balloon->width() * (isLeft ? 1.5f : -2), top + balloon->height() / 2 - 2};
    side.balloon = placeMiddle(*m_window, std::move(balloon), tail);
    return side;
}

void AdvScene::open(std::optional<size_t> shot)
{
    if (!shot) return end();
    m_shot = *shot;
    m_page = 0;
    const AdvShot& opened = m_script.shots[m_shot];
    // The left one is asked first. The right one gives the name only if the left is silent or has
    // no name, so when both speak the log shows the left name alone.
    std::string speaker = speaks(opened.left) ? nameOf(opened.left) : "";
    if (speaker.empty() && speaks(opened.right)) speaker = nameOf(opened.right);
    // The entry must exist before showPage, which adds its page to the last one. A shot that is
    // visited twice gets two entries, in the order of reading.
    m_read.push_back({speaker, {}});
    if (m_shown) m_shown(m_shot);
    showPage();
}

void AdvScene::showPage()
{
    const AdvShot& shot = m_script.shots[m_shot];
    const std::string& answer = m_answers[m_shot];
    // As the story opens there is neither emotion nor choice; both come when it returns to its first shot.
    const bool isOpening = m_read.size() == 1;

    // An answered shot shows no balloon on either side, since its first page is now the player's
    // own words.
    for (auto [side, character] : {std::pair(&m_left, &shot.left), std::pair(&m_right, &shot.right)}) {
        show(*side, *character);
        side->balloon->setVisible(speaks(*character) && answer.empty());
        if (!isOpening) play(*side->emotion, character->emot, character->emot == "surprise" ? Once : Loop);
    }

    // The answer takes the place of the first page only: a shot with pages "A" and "B" that was
    // answered "Yes" reads "Yes", then "B".
    const std::string& page = m_page == 0 && !answer.empty() ? answer : shot.pages[m_page];
    m_read.back().pages.push_back(page);
    m_letters = Str::splitChar(page);
    m_written = 0;
    m_frames = 0;
    m_text->setText("");
    m_pageEnd->setVisible(false);
    // While the choice is open a tap does not turn the page, so the further pages of such a shot
    // are read only after it is answered. finishPage then shows the question in full at once.
    if (shot.hasChoice() && answer.empty() && !isOpening) {
        m_choice = addChild(Menu::create({makeAnswer(shot.top, 3), makeAnswer(shot.bottom, 1)}), Choice);
        PopupLib::awaitReader(*m_choice);
        finishPage();
    }
    // This runs for every page, so the voice of a shot starts again on each of them.
    playVoice(shot.voice);
}

void AdvScene::show(const Side& side, const AdvCharacter& character)
{
    side.figure->setZ(speaks(character) ? Speaking : Listening);
    play(*side.figure, character.motion,
         character.jump.empty()     ? Held
         : character.jump == "loop" ? Loop
                                    : Once);
    // Without an id the figure keeps the picture of an earlier shot.
    if (!character.id.empty())
        side.figure->replacePicture("Talk_524x683_8.png",
                                    CharaLib::getBustUpFullPath(toNumber(character.id)));

    // The new name is set before the plate is shown or the width measured, as both depend on it.
    // With a room of 100, a name of 80 keeps scale 1 and one of 125 shrinks to 0.8. Taking the
    // larger of room and width also keeps an empty name from dividing by 0.
    side.name->setText(nameOf(character));
    Node* plate = side.name->parent();
    plate->setVisible(!side.name->text().empty());
    const float room = plate->width() - 16;
    side.name->setScale(std::min(1.0f, room / std::max(room, side.name->width())));
}

void AdvScene::playVoice(const std::string& voice)
{
    // The last voice stops even if this page has none. Since this silences every effect,
    // touchEnded and choose play their own sound only after the new page is open.
    Sound::stopAllEffects();
    const std::vector<std::string> parts = Str::split(voice, ":");
    if (parts.size() < 2) return;
    const std::string path = CharaLib::getDialogVoiceFullPath(toNumber(parts[0]), parts[1]);
    if (Files::exists(path)) Sound::playEffect(path);
}

// A letter every few frames.
void AdvScene::write()
{
    // Two answers wait for more than a tap anywhere.
    if (m_written == m_letters.size()) return m_pageEnd->setVisible(!m_choice);
    // With a speed of 7 the count must pass 3, so a letter comes on every fourth call; with 10 it
    // comes on each call.
    if (++m_frames <= 10 - AdvLib::_msgNowSpeed) return;
    m_frames = 0;
    m_text->setText(m_text->text() + m_letters[m_written++]);
}

void AdvScene::finishPage()
{
    // Moving the count to the end keeps write from adding the letters a second time, and lets it
    // show the page-end mark.
    m_written = m_letters.size();
    m_text->setText(m_read.back().pages.back());
}

void AdvScene::touchEnded(const Touch&)
{
    if (m_choice) {
        if (!m_choice->isVisible()) PopupLib::awaitReader(*m_choice);
        return;
    }
    // The first tap on a page still being written only completes it, without a sound; the next one
    // turns it.
    if (m_written < m_letters.size()) return finishPage();
    if (++m_page < m_script.shots[m_shot].pages.size())
        showPage();
    else
        open(m_script.after(m_shot));
    Sound::playEffect("SE/All/ContentSelect.wav");
}

// So many rows of answers above the names.
RefPtr<MenuItem> AdvScene::makeAnswer(const AdvChoice& choice, float rows)
{
    auto frame = Sprite::create("Adv/SelectFrame.png");
    auto text = makeText(choice.msg, 16, AnswerInk);
    const Point corner{26, (frame->height() - text->height()) / 2 + 4};
    placeCorner(*frame, std::move(text), corner);
    auto answer = MenuItem::create(std::move(frame), bind(this, [this, &choice] { choose(choice); }));
    const Rect name = m_left.name->parent()->boundingBox();
    // The rows count button heights from the top of the name plate to the button's middle. With
    // buttons 40 high, rows 3 and 1 put the middles at 120 and 40, which leaves a gap of one
    // button between them.
    answer->setPosition(width() / 2, name.y + name.height + rows * answer->height());
    return answer;
}

void AdvScene::choose(const AdvChoice& choice)
{
    removeChild(m_choice);
    m_choice = nullptr;
    // The answer is stored before open, because the story may return to this very shot, which
    // would otherwise ask again. The choice is part of m_script, so it outlives the menu removed
    // above.
    m_answers[m_shot] = choice.msg;
    open(m_script.after(choice));
    Sound::playEffect("SE/All/ContentSelect.wav");
}

void AdvScene::openLog()
{
    if (m_log) return;
    Sound::playEffect("SE/All/ContentSelect.wav");
    // The log brings a dark veil of its own; with both, the screen beneath would be darkened
    // twice.
    setOpacity(0);
    m_log = addChild(make<AdvLog>(m_read, bind(this, &AdvScene::closeLog)), Log);
}

void AdvScene::closeLog()
{
    // The keypad calls this at any time, also while no log is open.
    if (!m_log) return;
    Sound::playEffect("SE/All/ContentSelect.wav");
    setOpacity(m_veil);
    removeChild(m_log);
    m_log = nullptr;
}

void AdvScene::skip()
{
    Sound::stopAllEffects();
    Sound::playEffect("SE/All/ContentSelect.wav");
    end();
}

void AdvScene::end()
{
    // The skip button, the last shot and an empty script all lead here. A second pop would close
    // the screen beneath.
    if (m_hasEnded) return;
    m_hasEnded = true;
    Director::get().pop();
}

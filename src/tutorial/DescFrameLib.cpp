/*
 * Reads a guide's speech from a property list and shows it page by page beside an animated face
 * and balloon. changePhase() adds a phase to m_told, and turnTo() shows one page of the latest;
 * the buttons only choose which page that is. pages() looks at the last entry of m_told, so
 * changePhase() has to come before anything that asks for pages, getEndFlg() included. The log is
 * rebuilt from m_told and m_page each time it is opened.
 */
#include "tutorial/DescFrameLib.h"

#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/Str.h"
#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"
#include "quest/AdvLog.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

constexpr float Letter = 14;

// Only the sign for it breaks a line.
std::string wordsOf(const std::string& text)
{
    // The real line breaks have to go before "#n" is turned into one, or the wanted breaks would
    // be erased too. A text of "ab", a line break and "cd#nef" becomes "abcd" and "ef" on two
    // lines.
    return Str::strReplace(Str::strErase(Str::strErase(text, "\n"), "\t"), "#n", "\n");
}

void closeLog()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Director::get().pop();
}

}  // namespace

DescFrameLib::DescFrameLib(const std::string& file, int touchPriority)
{
    const std::string text = Files::read(Files::find("Tutorial/Desc/" + file + ".plist")).value_or("");
    const Dictionary phases = PropertyList::parse(text);
    // The file names its phases "1", "2", "3" without gaps, and they are stored from index 0.
    // Their number is taken from the size of the dictionary, so an extra key of another kind would
    // count as a phase.
    for (size_t i = 1; i <= phases.size(); ++i) {
        const Dictionary& phase = phases.dictionary(std::to_string(i));
        Phase& pages = m_phases.emplace_back();
        // WORDS decides how many pages there are. EXPRESS and EMOT run beside it, with the entry
        // at the same index belonging to the same page.
        const Array& words = phase.array("WORDS");
        for (size_t page = 0; page < words.size(); ++page)
            pages.push_back({wordsOf(words.text(page)), phase.array("EXPRESS").text(page),
                             phase.array("EMOT").text(page)});
    }

    const float width = Director::get().winSize().width;
    m_window = placeCorner(
        *this, LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, Pixels{2 * width - 10, 260}), {});

    auto face = MotionLib::makeAnim(MotionLib::Motion::FaceIcon);
    const Size size = face->drawnSize();
    m_face = placeMiddle(*m_window, std::move(face), size.middle() + Point{-4, 10});
    // The upper left corner of the words, right of the face. turnTo() hangs the text from it and
    // addButtons() lines the lower buttons up with its x.
    m_corner = {size.width + 4, m_window->height() - 27};
    auto emotion = MotionLib::makeAnim(MotionLib::Motion::Emot);
    // Measured before the scale is halved. That is why half of balloon.middle() is added below: it
    // is the middle of the balloon at its final size.
    const Size balloon = emotion->drawnSize();
    emotion->setScale(emotion->scale() / 2);
    emotion->setVisible(false);
    m_emotion = placeMiddle(*m_window, std::move(emotion),
                            Point{2, 10 + size.height / 4 + balloon.height / 2} + balloon.middle() / 2);
    addButtons(touchPriority);
}

void DescFrameLib::addButtons(int touchPriority)
{
    auto skip = MenuItem::create("Tutorial/Skip.png", bind(this, &DescFrameLib::skip));
    skip->setDisabledPicture(Sprite::create("Adv/SkipDisable.png"));
    m_skip = skip.get();
    // Has to be set before the skip button is placed, as width() and height() read it. The node is
    // taller than the window, because the skip button sits on top of the upper edge with 4 points
    // of overlap.
    setContentSize({m_window->width(), m_window->height() + skip->height() - 4});
    skip->setPosition(width() - skip->width() / 2 - 6, height() - skip->height() / 2);
    auto log = MenuItem::create("Adv/LogButton.png", bind(this, &DescFrameLib::openLog));
    log->setPosition(m_corner.x + log->width() / 2, log->height() / 2 + 8);
    auto next = MenuItem::create("Tutorial/Next.png", bind(this, &DescFrameLib::next));
    next->setDisabledPicture(Sprite::create("Tutorial/NextDissable.png"));
    next->setPosition(m_corner.x + log->width() + 4 + next->width() / 2, log->position().y);
    m_next = next.get();
    // All three share one menu, so one priority decides when they are asked for a touch.
    addChild(Menu::create({std::move(skip), std::move(log), std::move(next)}))
        ->setTouchPriority(touchPriority);
}

void DescFrameLib::changePhase(int phase)
{
    // Phases count from 1 outside and from 0 in m_phases: phase 2 is stored as 1. It is added
    // before turnTo(), which finds its pages through the last entry. A phase told twice appears
    // twice in the log.
    m_told.push_back(static_cast<size_t>(phase) - 1);
    turnTo(0);
}

void DescFrameLib::turnTo(size_t page)
{
    m_page = page;
    const auto& [words, express, emot] = pages()[page];
    m_window->removeChild(m_words);
    std::vector<Block> lines;
    for (const std::string& line : Str::split(words, "\n")) lines.emplace_back(line, Letter, White);
    auto column = makeColumn(lines, 2, Align::Left);
    // Placed by its lower left corner, so the height is taken off to keep the first line in place.
    // With the corner at 100, a column of 30 stands at 70 and a longer one starts lower.
    m_words = placeCorner(*m_window, column, m_corner - Point{0, column->height()});

    if (express == "pause")
        m_face->pause();
    else if (!express.empty())
        m_face->play(express);
    // An empty name changes nothing, "delete" hides the balloon, and any other name shows and
    // plays it.
    if (!emot.empty()) m_emotion->setVisible(emot != "delete");
    // Loops, except for "surprise", which plays once.
    if (!emot.empty() && emot != "delete") m_emotion->play(emot, emot != "surprise");
    // Both buttons close on the last page. This is what keeps next() from asking for a page past
    // the end.
    m_skip->setEnabled(!getEndFlg());
    m_next->setEnabled(!getEndFlg());
}

void DescFrameLib::next()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    turnTo(m_page + 1);
}

void DescFrameLib::skip()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    turnTo(pages().size() - 1);
}

// While it is open, everything else stands still.
void DescFrameLib::openLog()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    std::vector<AdvLog::Entry> entries;
    for (size_t phase : m_told) {
        AdvLog::Entry& entry = entries.emplace_back();
        for (const Page& page : m_phases[phase]) entry.pages.push_back(page.words);
    }
    // Cuts the current phase to what has been seen. With phases 1 and 2 told and m_page at 1, the
    // log holds all of phase 1 and two pages of phase 2. After a skip m_page is the last page, so
    // the skipped ones can be read here.
    entries.back().pages.resize(m_page + 1);
    auto log = make<AdvLog>(entries, [](MenuItem*) { closeLog(); });
    // The back key closes the log just as its button does.
    KeypadLayer::addCallbackFunc(log.get(), closeLog);
    Director::get().push(StillScene::over(*scene()->layer(), log));
}

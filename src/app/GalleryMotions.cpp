/*
 * Shows ready-made animations, the banners that start a quest and the counters and touch pad.
 * Looping hints play from the beginning, while larger animations and banners wait for a button.
 * The pad works by polling: each frame it refreshes its flags and passes what it finds to
 * Gallery::say.
 */
#include "app/GalleryDownload.h"
#include "app/GalleryPages.h"
#include "battle/stage/MotionUseAnimLib.h"
#include "engine/Director.h"
#include "ui/animations/MotionAnim.h"
#include "ui/animations/MotionStartAnimLib.h"
#include "ui/bars/SlimHeader.h"
#include "ui/lists/ViewChangeLib.h"
#include "ui/NumberCntLib.h"
#include "ui/NumberTimeLib.h"
#include "ui/TapLayerColor.h"

void GalleryPages::motions(Node& page, Gallery&)
{
    using enum MotionLib::Motion;
    constexpr struct {
        MotionLib::Motion motion;
        const char* section;
    } Hints[] = {{New, "start"},         {MagicCircle, "start"}, {Npc, "zarur2"},       {Emot, "joy"},
                 {NextIcon, "start"},    {Warning, "start"},     {CharaLvUp, "repeat"}, {LoginStamp, "start"},
                 {FlickLeft, "start"},   {FlickRight, "start"},  {HandIcon, "flick"},   {FaceIcon, "normal"},
                 {AttackButton, "start"}};
    int index = 0;
    for (auto& [motion, section] : Hints) {
        // Each in a place of its own, however large it is.
        auto* place = page.addChild(Node::create());
        // Five to a row: the last hint, index 12, is column 2 of row 2, at x = 160 and y = 205.
        place->setPosition(fromTop(page, 34.0f + 63.0f * static_cast<float>(index % 5),
                                   45.0f + 80.0f * static_cast<float>(index / 5)));
        auto* animation = place->addChild(MotionLib::makeAnim(motion));
        // Shrinks what is larger than 60 on its longer side and never enlarges: 120 by 80 gets
        // 0.5, while 40 by 30 stays at 1.
        place->setScale(std::min(1.0f, 60 / std::max(animation->width(), animation->height())));
        animation->play(section, true);
        ++index;
    }

    auto* assist = page.addChild(MotionUseAnimLib::createWithAssist(nullptr));
    assist->setPosition(fromTop(page, 160, 330));
    float x = 60;
    for (auto motion : {RankUp, LoginBonus}) {
        addButton(page, motion == RankUp ? "升級" : "登入獎勵", fromTop(page, x, 450),
                  [&page, motion](MenuItem*) {
                      constexpr int Shown = 99;
                      // Both motions share the number, so starting one takes the other away, and a
                      // second tap begins from the start.
                      page.removeChild(Shown);
                      auto* animation = page.addChild(MotionLib::makeAnim(motion, Shown));
                      animation->setPosition(page.contentSize().middle());
                      animation->play("start");
                  });
        x += 100;
    }
    // After the loop x is 260, the next free place in the row of buttons.
    addButton(page, "支援", fromTop(page, x, 450), [assist](MenuItem*) { assist->start(); });
}

void GalleryPages::banners(Node& page, Gallery& gallery)
{
    std::vector<_DetailData> party;
    for (int chara : GalleryDownload::Charas) {
        _DetailData member;
        member.chara.chara_id = static_cast<uint32_t>(chara);
        // The same split as on the page of characters: 1, 3, 12 and 16 move with motion 1, and 25
        // with motion 3.
        member.chara.motion_id = chara < 25 ? 1 : 3;
        member.weapon.weapon_id = 1;
        party.push_back(member);
    }
    static constexpr const char* Captions[] = {"探索", "討伐", "支援"};
    // The number is both the Kind and the index of its caption, so Captions has to follow the
    // order of Kind.
    for (int kind = 0; kind < 3; ++kind) {
        auto* banner = page.addChild(MotionStartAnimLib::create(
            static_cast<MotionStartAnimLib::Kind>(kind), party,
            bind(&page, [&gallery, kind] { gallery.say(std::string(Captions[kind]) + "開始"); })));
        // Made beforehand but kept out of sight until its button shows and starts it; all three
        // share the middle of the page.
        banner->setVisible(false);
        banner->setPosition(page.contentSize().middle());
        addButton(page, Captions[kind], fromTop(page, 60 + 100 * static_cast<float>(kind), 40),
                  [banner](MenuItem*) {
                      banner->setVisible(true);
                      banner->start();
                  });
    }
}

void GalleryPages::counters(Node& page, Gallery& gallery)
{
    // As seconds, 90061 is 86400 + 3600 + 60 + 1: a day, an hour, a minute and a second.
    page.addChild(NumberTimeLib::create(90061, true))->setPosition(fromTop(page, 160, 40));
    page.addChild(NumberCntPointLib::create(3600, true))->setPosition(fromTop(page, 160, 80));
    page.addChild(NumberCntLib::create(999, true))->setPosition(fromTop(page, 160, 120));

    float y = 160;
    for (const auto& bar : {HeaderPtOnlyLib::create(), HeaderGachaLib::create()}) {
        auto* place = page.addChild(bar);
        // Counts from the window's top as the header does in screenBars, then goes down by y and
        // up by the bar's own height. With a page of 400, a window of 480 and a bar of 30, the
        // first stands at 400 - 480 - 160 + 30 = -210.
        place->setPosition(0, page.height() - Director::get().winSize().height - y + place->height());
        y += 40;
    }
    auto* view = page.addChild(ViewChangeLib::create(ViewChangeLib::Kind::CharList, nullptr));
    view->setPosition(fromTop(page, 60, 80));

    class Pad final : public TapLayerColor {
    public:
        explicit Pad(Gallery& gallery) : TapLayerColor({88, 112, 160, 255}, {280, 180}), m_gallery(gallery)
        {
            everyFrame(&Pad::look);
        }

    private:
        void look()
        {
            // Indexed by the tap flag, so the words must keep the order of its values. The first
            // is empty: no tap, nothing to say.
            constexpr const char* Taps[] = {"", "按下", "按住", "連點", "放開", "點完"};
            // Has to come before the flags are read, or they would be those of an earlier frame.
            updateTapFlg();
            std::string seen = Taps[static_cast<size_t>(getTapFlg())];
            // Flicks are bits that can be set together, so each one found adds its word: held
            // while flicked up and right gives "按住上右".
            for (auto& [flick, name] : {std::pair{Up, "上"}, {Left, "左"}, {Down, "下"}, {Right, "右"}})
                if (getFlickFlg() & flick) seen += name;
            // Frames without a touch say nothing, which leaves the last message alone.
            if (!seen.empty()) m_gallery.say(seen);
        }
        Gallery& m_gallery;
    };
    page.addChild(make<Pad>(gallery))->setPosition(20, 60);
}

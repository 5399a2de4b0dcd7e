/*
 * Fills four pages with samples of text, still pictures, actions and a played film. Similar
 * samples come from a local table whose rows hold a caption and the data or function that makes
 * them differ, and one loop places the node and its text. Places given through fromTop() count
 * down from the page's top, while offsets and places inside a child node count up. The callbacks
 * run after the method has returned, so they copy what they need from its tables.
 */
#include "app/GalleryPages.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Animation.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/RenderTexture.h"

namespace {

constexpr const char* Font = "Verdana-Bold";
constexpr const char* Hero = "Gallery/Hero.png";
constexpr float HeroScale = 0.75f;
constexpr Color Ink{75, 62, 22, 255};

// Listens to its own animation.
class Projector : public Node, public AnimationListener {
public:
    explicit Projector(Gallery& gallery) : m_gallery(gallery) {}
    void animationEnded(int, const std::string& section) override
    {
        // The count runs over all sections together: one section ending once and then another
        // ending twice gives 1, 2 and 3.
        m_gallery.say("「" + section + "」第" + std::to_string(++m_passes) + "次播放結束");
    }

private:
    Gallery& m_gallery;
    int m_passes = 0;
};

}  // namespace

void GalleryPages::texts(Node& page, Gallery&)
{
    addText(page, "冒險者公會", 34, fromTop(page, 160, 40), {255, 218, 128, 255})
        ->setShadow({2, -2}, 0.8f, 2);
    addText(page, "✕ 〜 ◎ ｢｣ ※ ♪ ‼　全形空白", 15, fromTop(page, 160, 82));

    auto* paper = page.addChild(NineSlice::create("Gallery/Paper.png", {300, 130}));
    paper->setPosition(fromTop(page, 160, 170));
    auto* story =
        paper->addChild(Label::create("文字太長時會自動換行，也可以自己換行。\n玩家讀到的幾乎都是繁體中文，"
                                      "夾雜 English 與數字 1,234。",
                                      Font, 13, {268, 0}, Align::Left));
    story->setColor(Ink);
    story->setPosition(paper->contentSize().middle());

    constexpr struct {
        const char* text;
        Align align;
        AlignY alignY;
    } Places[] = {{"左上", Align::Left, AlignY::Top},
                  {"正中", Align::Center, AlignY::Center},
                  {"右下", Align::Right, AlignY::Bottom}};
    // Boxes 96 wide stand at x 58, 160 and 262, which leaves gaps of 6 and covers 10 to 310. The
    // labels get an area of 76 by 60, since the alignment shows only where the area is larger than
    // the text.
    float x = 58;
    for (auto& [text, align, alignY] : Places) {
        auto* box = page.addChild(NineSlice::create("Gallery/Paper.png", {96, 80}));
        box->setPosition(fromTop(page, x, 300));
        auto* label = box->addChild(Label::create(text, Font, 14, {76, 60}, align, alignY));
        label->setColor(Ink);
        label->setPosition(box->contentSize().middle());
        x += 102;
    }
}

void GalleryPages::pictures(Node& page, Gallery&)
{
    struct Kind {
        const char* caption;
        std::function<void(Sprite&)> change;
    };
    const Kind kinds[] = {
        {"原圖", [](Sprite&) {}},
        {"左右相反", [](Sprite& hero) { hero.setMirrored(true); }},
        {"染色",
         [](Sprite& hero) {
             hero.setColor({110, 190, 255, 255});
         }},
        {"半透明", [](Sprite& hero) { hero.setOpacity(110); }},
        {"旋轉", [](Sprite& hero) { hero.setRotation(30); }},
        {"一部分",
         [](Sprite& hero) {
             hero.setPiece({0, 0, hero.width(), hero.height() / 2});
         }},
        {"發光", [](Sprite& hero) { hero.setBlend(Blend::Additive); }},
        {"拉長",
         [](Sprite& hero) {
             // The piece is 1.3 times as wide as the picture, so it reaches past the picture's
             // edge.
             hero.setPiece({0, 0, hero.width() * 1.3f, hero.height()});
         }},
    };
    int index = 0;
    for (auto& [caption, change] : kinds) {
        // Four stand in a row: index 5 is column 1 of the second row, so x is 44 + 77 = 121 and y
        // is 150.
        Point place = fromTop(page, 44.0f + 77.0f * static_cast<float>(index % 4), index < 4 ? 50 : 150);
        auto* hero = page.addChild(Sprite::create(Hero));
        hero->setPosition(place);
        hero->setScale(HeroScale);
        change(*hero);
        addText(page, caption, 11, place - Point{0, 42});
        ++index;
    }

    for (Size size : {Size{60, 60}, Size{130, 60}, Size{60, 100}}) {
        auto* window = page.addChild(NineSlice::create("Gallery/Paper.png", size));
        // Hung by the upper left corner, the windows share one top at 210 whatever their height.
        // The nested choice puts the tall one at x 230, the wide one at 88 and the small one at
        // 18.
        window->setAnchor(0, 1);
        window->setPosition(fromTop(page, size.height > 60 ? 230 : size.width > 60 ? 88 : 18, 210));
    }

    // The same picture, drawn into a texture and shown from there.
    auto drawn = RenderTexture::create({100, 64});
    drawn->clear({255, 255, 255, 60});
    // One sprite serves for all three copies: it is moved and drawn again, and never becomes a
    // child of the page.
    auto hero = Sprite::create(Hero);
    hero->setScale(HeroScale / 2);
    for (float x : {20.0f, 50.0f, 80.0f}) {
        hero->setPosition(x, 32);
        drawn->drawNode(*hero);
    }
    page.addChild(drawn)->setPosition(fromTop(page, 110, 320));
    addText(page, "畫進貼圖", 11, fromTop(page, 110, 362));
}

void GalleryPages::movement(Node& page, Gallery&)
{
    using namespace Actions;
    struct Kind {
        const char* caption;
        RefPtr<TimedAction> there, back;
    };
    // A pair has to end where it began, because it is repeated forever: moves of 40 and -40 cancel
    // out, and scale and colour go back to what the hero starts with. What returns by itself, such
    // as a turn of 360 degrees, is followed by a pause instead.
    const Kind kinds[] = {
        {"移動", easeInOut(moveBy(1, {0, 40}), 2), easeInOut(moveBy(1, {0, -40}), 2)},
        {"跳躍", jumpBy(1, {0, 0}, 40, 2), delay(0.3f)},
        {"旋轉", rotateBy(1, 360), delay(0.3f)},
        {"縮放", scaleTo(0.6f, 1), scaleTo(0.6f, HeroScale)},
        {"淡出淡入", fadeOut(0.8f), fadeIn(0.8f)},
        {"閃爍", blink(1, 4), delay(0.5f)},
        {"變色", tintTo(0.7f, {255, 90, 90, 255}), tintTo(0.7f, White)},
        {"緩入", easeIn(moveBy(1, {0, 40}), 3), easeOut(moveBy(1, {0, -40}), 3)},
    };
    int index = 0;
    for (auto& [caption, there, back] : kinds) {
        Point place = fromTop(page, 44.0f + 77.0f * static_cast<float>(index % 4), index < 4 ? 80 : 210);
        auto* hero = page.addChild(Sprite::create(Hero));
        hero->setPosition(place);
        hero->setScale(HeroScale);
        hero->run(forever(sequence({there, back})));
        addText(page, caption, 11, place - Point{0, 42});
        ++index;
    }

    ParticleSettings sparks;
    // At 60 a second and a life of about 1.8 seconds, some 108 sparks are alive at once, which
    // stays below this count.
    sparks.count = 120;
    sparks.perSecond = 60;
    sparks.gravity = {0, -60};
    sparks.placeVariance = {120, 0};
    sparks.angle = {90, 25};
    sparks.speed = {110, 30};
    sparks.life = {1.8f, 0.4f};
    sparks.startSize = {16, 8};
    sparks.endSize = {4, 2};
    sparks.startSpin = {0, 90};
    sparks.endSpin = {180, 90};
    sparks.startColor = {255, 200, 90, 255};
    sparks.endColor = {255, 60, 20, 0};
    page.addChild(Particles::create("Gallery/Star.png", sparks))->setPosition(160, 20);
}

void GalleryPages::animation(Node& page, Gallery& gallery)
{
    // The stage is both the film's parent and its listener, so the two live in the same tree. It
    // stays at the page's origin, which is why a place reckoned for the page also fits the film
    // inside it.
    auto* stage = page.addChild(make<Projector>(gallery));
    auto film = Animation::create("Gallery/Summon.sam", 1, stage);
    film->setScale(0.5f);
    film->setAnchor(1, 1);
    film->setPosition(fromTop(page, 160, 150));
    stage->addChild(film);
    film->play("wait", true);

    struct Command {
        const char* caption;
        std::function<void(Animation&)> run;
    };
    const Command commands[] = {
        {"播放一次", [](Animation& film) { film.play("start"); }},
        {"重複播放", [](Animation& film) { film.play("wait", true); }},
        {"停在開頭", [](Animation& film) { film.hold("start"); }},
        {"暫停", [](Animation& film) { film.pause(); }},
        {"繼續", [](Animation& film) { film.resume(); }},
        {"換圖", [](Animation& film) { film.replacePicture("Hero_160x160.png", "Gallery/Star.png"); }},
        {"換回", [](Animation& film) { film.restorePicture("Hero_160x160.png"); }},
    };
    int index = 0;
    for (auto& [caption, run] : commands) {
        // Three stand in a row: index 6 is column 0 of the third row, at x 58 and y 310 + 76 =
        // 386. The callback copies run, since the table ends with this method.
        addButton(page, caption,
                  fromTop(page, 58.0f + 102.0f * static_cast<float>(index % 3),
                          310.0f + 38.0f * static_cast<float>(index / 3)),
                  bind(film.get(), [film = film.get(), run] { run(*film); }));
        ++index;
    }
}

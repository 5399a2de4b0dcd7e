#include "app/GalleryPages.h"
#include "core/TesmirSettings.h"
#include "device/MessageBox.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Label.h"
#include "engine/sound/Audio.h"
#include "engine/web/WebPage.h"

namespace {

constexpr int ScenesPage = 11;

// Keeps a web page for as long as it is shown itself.
class Browser : public Node {
public:
    explicit Browser(Node& page)
    {
        Point corner = page.pointToWorld({20, 60});
        Director& director = Director::get();
        Point inFrame = director.toFrame() * corner;
        float scale = director.viewScale();
        m_page = WebPage::open("http://" + TesmirSettings::get().c_html_domain + "/menu/rule/index.php",
                               {inFrame.x, director.frameSize().height - inFrame.y,
                                (page.width() - 40) * scale, (page.height() - 80) * scale});
        m_page->show();
    }
    WebPage& page() { return *m_page; }

private:
    std::unique_ptr<WebPage> m_page;
};

}  // namespace

void GalleryPages::sounds(Node& page, Gallery& gallery)
{
    constexpr const char* Music = "Gallery/Music.m4a";
    constexpr const char* Effect = "Gallery/Bell.wav";
    struct Command {
        const char* caption;
        std::function<void()> run;
    };
    const Command commands[] = {
        {"播放音樂", [] { Audio::playMusic(Music, true); }},
        {"暫停音樂", [] { Audio::pauseMusic(); }},
        {"繼續音樂", [] { Audio::resumeMusic(); }},
        {"停止音樂", [] { Audio::stopMusic(); }},
        {"音效", [] { Audio::playEffect(Effect, false); }},
        {"音樂小聲", [] { Audio::setMusicVolume(0.3f); }},
        {"音樂大聲", [] { Audio::setMusicVolume(1); }},
    };
    float y = 40;
    for (auto& [caption, run] : commands) {
        addButton(
            page, caption, fromTop(page, 160, y),
            [&gallery, caption, run](MenuItem*) {
                run();
                gallery.say(caption);
            },
            140);
        y += 44;
    }
}

void GalleryPages::webPage(Node& page, Gallery&)
{
    auto* browser = page.addChild(make<Browser>(page));
    addButton(page, "顯示", {60, 30}, [browser](MenuItem*) { browser->page().show(); });
    addButton(page, "隱藏", {160, 30}, [browser](MenuItem*) { browser->page().hide(); });
    addButton(page, "重新載入", {260, 30},
              [browser](MenuItem*) { browser->page().load(std::string(browser->page().url())); });
}

void GalleryPages::scenes(Node& page, Gallery& gallery)
{
    auto* depth = addText(page, "", 24, fromTop(page, 160, 40));
    depth->run(Actions::call(
        [depth](Node*) { depth->setText("第" + std::to_string(Director::get().depth()) + "層"); }));
    struct Command {
        const char* caption;
        std::function<void()> run;
    };
    const Command commands[] = {
        {"疊上一層", [] { Director::get().push(Gallery::scene(ScenesPage)); }},
        {"回上一層", [] { Director::get().pop(); }},
        {"回最底層", [] { Director::get().popToRoot(); }},
        {"換場景", [] { Director::get().replace(Gallery::scene(0)); }},
        {"淡出淡入", [] { Director::get().fadeTo(Gallery::scene(ScenesPage), 1); }},
        {"訊息框", [] { MessageBox::show("訊息", "遊戲在下面繼續進行。"); }},
    };
    float y = 100;
    for (auto& [caption, run] : commands) {
        addButton(
            page, caption, fromTop(page, 160, y), [run](MenuItem*) { run(); }, 140);
        y += 44;
    }
    gallery.say("返回鍵也會回上一層");
}

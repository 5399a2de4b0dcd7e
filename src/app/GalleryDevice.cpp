/*
 * Builds the gallery's pages for sound, phone functions, an embedded web page and the scene stack.
 * They share one pattern: a table pairs a caption with a function, a loop or addList turns it into
 * buttons or rows, and a tap runs the function. What has to outlive the building of a page is
 * copied into the callbacks or held by shared pointers, as the tables themselves are local.
 * Results are shown through Gallery::say, which the callbacks reach by reference, so the gallery
 * has to outlive its pages.
 */
#include <memory>

#include "app/GalleryPages.h"
#include "core/Ads.h"
#include "core/NotificationLib.h"
#include "core/ObjCMyStd.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/TesmirSettings.h"
#include "device/MessageBox.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/web/WebPage.h"
#include "ui/lists/ListView.h"
#include "ui/web/WebScene.h"

namespace {

constexpr int ScenesPage = 11;

// Keeps a web page for as long as it is shown itself.
class Browser : public Node {
public:
    // The place is worked out once, here, and nothing in this class moves the web page later. The
    // page must therefore already stand where it will be shown.
    explicit Browser(Node& page)
    {
        Point corner = page.pointToWorld({20, 60});
        Director& director = Director::get();
        Point inFrame = director.toFrame() * corner;
        float scale = director.viewScale();
        // The web page lies in the frame's units and not in the page's, so the corner goes through
        // toFrame and the size is multiplied by viewScale. A page 320 wide at a scale of 2 gives
        // (320 - 40) * 2 = 560. The height of the corner is turned round by taking it from the
        // frame's height.
        m_page = WebPage::open("http://" + TesmirSettings::get().c_html_domain + "/menu/rule/index.php",
                               {inFrame.x, director.frameSize().height - inFrame.y,
                                (page.width() - 40) * scale, (page.height() - 80) * scale});
        m_page->show();
    }
    WebPage& page() { return *m_page; }

private:
    std::unique_ptr<WebPage> m_page;
};

struct Entry {
    std::string caption;
    std::function<void()> run;
};

// At the foot of the page. A tap does what an entry is for, and says which one it was unless that has said
// more.
void addList(Node& page, Gallery& gallery, float height, std::vector<Entry> entries)
{
    // The list's callbacks run long after this function has returned, so they share one vector
    // through the pointer instead of referring to the parameter. It is const, so the references
    // that at hands out stay good while a callback holds it.
    const auto all = std::make_shared<const std::vector<Entry>>(std::move(entries));
    // Does not check its index: it relies on the list asking for rows from 0 up to one less than
    // count.
    const auto at = [all](int index) -> const Entry& { return (*all)[static_cast<size_t>(index)]; };
    page.addChild(ListView::create({page.width(), height}, ListView::rows(4),
                                   {.count = [all] { return static_cast<int>(all->size()); },
                                    .make =
                                        [at](int index) {
                                            auto row = NineSlice::create("Gallery/Button.png", {290, 26});
                                            GalleryPages::addText(*row, at(index).caption, 12,
                                                                  row->contentSize().middle());
                                            return row;
                                        },
                                    .tapped =
                                        [at, &gallery](int index) {
                                            gallery.say(at(index).caption);
                                            at(index).run();
                                        }}));
}

}  // namespace

// The buttons fill three rows at the top, four to a row, and the list of all music and effects
// takes the rest of the page.
void GalleryPages::sounds(Node& page, Gallery& gallery)
{
    constexpr const char* Music = "Gallery/Music.m4a";
    constexpr const char* Effect = "Gallery/Bell.wav";
    // Shared by the three effect buttons. It holds what the latest playEffect returned, so pausing
    // and resuming reach the last bell rung and not earlier ones; until the first ring it is 0.
    const auto bell = std::make_shared<int>(0);
    const std::pair<const char*, std::function<void()>> commands[] = {
        {"播放音樂", [] { Sound::playBGM(Music, true); }},
        {"暫停音樂", [] { Audio::pauseMusic(); }},
        {"繼續音樂", [] { Audio::resumeMusic(); }},
        {"從頭播放", Sound::restartBGM},
        {"停止音樂", Sound::stopBGM},
        {"音效", [bell] { *bell = Sound::playEffect(Effect); }},
        {"暫停音效", [bell] { Sound::pauseEffect(*bell); }},
        {"繼續音效", [bell] { Sound::resumeEffect(*bell); }},
        {"音樂小聲", [] { Audio::setMusicVolume(0.3f); }},
        {"音樂大聲", [] { Audio::setMusicVolume(1); }},
    };
    int index = 0;
    for (auto& [caption, run] : commands) {
        // caption and run are captured by value, since they name parts of the local table. The
        // last command has index 9, so it stands in column 1 of row 2, at a height of 24 + 38 * 2
        // = 100 from the top.
        addButton(
            page, caption,
            fromTop(page, 41 + 79.3f * static_cast<float>(index % 4),
                    24 + 38 * static_cast<float>(index / 4)),
            [&gallery, caption, run](MenuItem*) {
                run();
                gallery.say(caption);
            },
            76);
        ++index;
    }
    std::vector<Entry> all;
    // Nothing gives the number of tunes, so ids are tried from 1 until a name comes back empty. A
    // gap in the ids would end the list there. Each entry keeps its own copy of id.
    for (int id = 1; !Sound::GetBGM(id).empty(); ++id)
        all.push_back({fill("音樂%d　%s", id, Sound::GetBGM(id)), [id] { Sound::playBGM(id, false); }});
    for (int id = 1; !Sound::GetSE(id).empty(); ++id)
        all.push_back({fill("音效%d　%s", id, Sound::GetSE(id)), [id] { Sound::playEffect(id); }});
    // The 124 left free at the top hold the three rows of buttons.
    addList(page, gallery, page.height() - 124, std::move(all));
}

void GalleryPages::phone(Node& page, Gallery& gallery)
{
    // Setting and cancelling the notification have to use the same id, or the second would not
    // find the first.
    constexpr int Note = 99;
    constexpr const char* Text = "一起來冒險吧！";
    // Turns a function with a result into an entry that tells it. The function is called at the
    // tap and not while the list is built, so each tap asks afresh. As addList says the caption
    // before it runs the entry, the answer comes after it. Results that are cast to int are told
    // as numbers.
    const auto told = [&gallery](auto ask) {
        return [&gallery, ask] { gallery.say(Filling(ask()).text()); };
    };
    addList(page, gallery, page.height() - 8,
            {{"遊戲版本", told(ObjCMyStd::getAppVersion)},
             {"系統版本", told(ObjCMyStd::GetSystemVersion)},
             {"手機識別碼", told(ObjCMyStd::GetUUID)},
             {"裝置識別碼", told(ObjCMyStd::GetDeviceID)},
             {"網路位址", told(ObjCMyStd::GetIPAddress)},
             {"手機時間", told(ObjCMyStd::GetTimeStamp)},
             {"使用者代理", told([] { return ObjCMyStd::createUserAgent(1); })},
             {"加密文字", told([] { return ObjCMyStd::encryptString(Text).substr(0, 32); })},
             {"推播代號", told(ObjCMyStd::getPushRegID)},
             {"一分鐘後通知", [] { ObjCMyStd::setLocalNotification(60, Text, Note); }},
             {"取消通知", [] { ObjCMyStd::cancelLocalNotification(Note); }},
             {"取消登入獎勵通知", NotificationLib::cancelLocalLoginBonus},
             {"新資料夾", [] { ObjCMyStd::makeDirectory("Gallery"); }},
             {"點擊間隔", [] { ObjCMyStd::setTouchDelay(100); }},
             {"商店頁面", [] { ObjCMyStd::openURL("market://details?id=tesmir"); }},
             {"寄信", [] { ObjCMyStd::openMail("特斯米爾", Text, "friend@tesmir.example"); }},
             {"登入臉書", ObjCMyStd::loginFacebook},
             {"分享到臉書", [] { ObjCMyStd::sendFacebookText(Text); }},
             {"臉書邀請", ObjCMyStd::sendFacebookDialog},
             {"臉書邀請和說明", [] { ObjCMyStd::sendFacebookDialogWithDescription(Text); }},
             {"分享到推特", told([] { return int(ObjCMyStd::sendTwitterText(Text)); })},
             {"有沒有LINE", told([] { return int(ObjCMyStd::isLineInstalled()); })},
             {"分享到LINE", told([] { return int(ObjCMyStd::sendLineText(Text)); })},
             {"手機的訊息框", [] { ObjCMyStd::makeAlertDioalg("特斯米爾", Text); }},
             {"廣告：留存", ObjCMyStd::reportLTV1},
             {"廣告：教學完成", Ads::sendTutorialCompleted},
             {"廣告：登入", Ads::sendLoginCompleted},
             {"廣告：邀請", Ads::sendInviteCompleted},
             {"廣告：購買", [] { Ads::sendPaymentCompleted("tesmir_jewel_g_ob_100", 100); }}});
}

// The browser is added to the page before the buttons, whose callbacks keep a plain pointer to it.
// Both are children of the page, which is what keeps that pointer good.
void GalleryPages::webPage(Node& page, Gallery& gallery)
{
    auto* browser = page.addChild(make<Browser>(page));
    // Reloading means loading the address that the web page has at that moment, copied into a
    // string of its own before load is called.
    const std::pair<const char*, std::function<void()>> commands[] = {
        {"顯示", [browser] { browser->page().show(); }},
        {"隱藏", [browser] { browser->page().hide(); }},
        {"重新載入", [browser] { browser->page().load(std::string(browser->page().url())); }},
        {"整個畫面",
         [&gallery] {
             StillScene::push<WebScene>(gallery, WebPages::Rule.address(), "", LayoutWebView::SlimBar);
         }},
    };
    float x = 43;
    for (auto& [caption, run] : commands) {
        addButton(
            page, caption, {x, 30}, [run](MenuItem*) { run(); }, 74);
        x += 78;
    }
}

void GalleryPages::scenes(Node& page, Gallery& gallery)
{
    auto* depth = addText(page, "", 24, fromTop(page, 160, 40));
    // The label starts empty and an action fills it in. An argument such as
    // Gallery::scene(ScenesPage) is evaluated before push itself runs, so a depth read while
    // building could still be that of the stack without this scene.
    depth->run(Actions::call(
        [depth](Node*) { depth->setText("第" + std::to_string(Director::get().depth()) + "層"); }));
    struct Command {
        const char* caption;
        std::function<void()> run;
    };
    // Stacking and fading open this same page again, so the change of depth can be watched by
    // repeating them; replacing goes to page 0.
    const Command commands[] = {
        {"疊上一層", [] { Director::get().push(Gallery::scene(ScenesPage)); }},
        {"回上一層", [] { Director::get().pop(); }},
        {"回最底層", [] { Director::get().popToRoot(); }},
        {"換場景", [] { Director::get().replace(Gallery::scene(0)); }},
        {"淡出淡入", [] { Director::get().fadeTo(Gallery::scene(ScenesPage), 1); }},
        {"訊息框", [] { MessageBox::show("訊息", "遊戲在下面繼續進行。"); }},
    };
    // Six buttons, 44 apart, reach from 100 down to 320.
    float y = 100;
    for (auto& [caption, run] : commands) {
        addButton(
            page, caption, fromTop(page, 160, y), [run](MenuItem*) { run(); }, 140);
        y += 44;
    }
    gallery.say("返回鍵也會回上一層");
}

/*
 * Runs a scene's requests one after another as a state machine that update() drives. Begin makes
 * the next request, Ask posts it and polls for the reply, Keep stores the reply and collects its
 * files, Fetch downloads them, and Report names them to the server before the next turn. A failure
 * parks the machine in Idle under a popup, and Retry resumes at the step that fail() has chosen.
 * The steps share one connection and read from its status whether to send or to wait. The list of
 * files grows over followed requests and pages until Report clears it.
 */
#include "ui/requests/RequestScene.h"

#include <cstdio>

#include "core/Connect.h"
#include "core/DefineLib.h"
#include "core/DownloadLib.h"
#include "core/File.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "core/WebView.h"
#include "engine/Clock.h"
#include "engine/data/Files.h"
#include "engine/nodes/Sprite.h"
#include "engine/Random.h"
#include "ui/EventScreens.h"
#include "ui/popups/PopupLib.h"
#include "ui/requests/ParticleUpdate.h"
#include "ui/requests/WaitBigLib.h"
#include "ui/requests/WaitSmallLib.h"
#include "ui/WaitSceneChange.h"

namespace {

enum Tag { ErrorPopup = 1, Waiting = 2 };

// What an honest player may be refused, since time goes on while they choose. Asking again is of no use: each
// leads to where one can go on.
constexpr struct {
    // A pointer to the member, not its value, since the server's table can replace the codes while
    // the game runs.
    int16_t _Define::*code;
    const char* text;
    Routes::Screen Routes::*next;
} Refusals[] = {
    // A login brings what is on now.
    {&_Define::DEF_RETURN_CODE_COLLABO_END, EventLib::IsOver, &Routes::title},
    {&_Define::DEF_RETURN_CODE_EVENT_RAID_NONE, "討伐已經結束", &Routes::eventRaidOver},
};

// Why something that came was not kept: the phone has no room, or it was of no use.
int keepingError(int useless = 0, const std::string& part = "")
{
    if (Files::lastWriteFailed()) return PopupLib::NotWritten;
    if (!part.empty()) std::fprintf(stderr, "of no use in the reply: %s\n", part.c_str());
    return useless ? useless : define().DEF_RETURN_CODE_BAD_ACCESS;
}

}  // namespace

RequestScene::RequestScene(const RequestLook& look)
    : m_wait(look.wait), m_parts(look.parts), m_steps(look.steps)
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFuncNull(this);
    if (!look.picture.empty())
        addChild(Sprite::create(look.picture))->setPosition(contentSize().middle());
    else if (look.isVeiled)
        addChild(make<StillScene::Veil>());
    // LoadingScreenForFiles starts with the spinner too; fetch() swaps it for the loading screen
    // at the first file it has to get.
    if (m_wait == RequestLook::Wait::LoadingScreen)
        showLoadingScreen();
    else if (m_wait != RequestLook::Wait::Nothing)
        showSpinner();
    everyFrame(&RequestScene::update, look.delay);
}

Request RequestScene::constants(bool isFollowed)
{
    return {.path = "define/download.php", .parts = {{"define_data", BeforeCode}}, .isFollowed = isFollowed};
}

Requests RequestScene::requests()
{
    return {[this] { return request(); }};
}

void RequestScene::giveUp()
{
    Director::get().popToRoot();
}

void RequestScene::giveUpAnswered()
{
    WaitSceneChange::change(*this, routes().title());
}

RefPtr<Node> RequestScene::errorPopup(int code, MenuItem::Callback buttons)
{
    for (const auto& [known, text, next] : Refusals) {
        // Before the first table has come, every code in it is 0.
        if (code == 0 || code != define().*known) continue;
        return PopupLib::makeSimpleError(text, bind(this, [this, next](MenuItem* button) {
                                             button->setEnabled(false);
                                             Sound::playEffect("SE/All/ReturnSelect.wav");
                                             WaitSceneChange::change(*this, (routes().*next)());
                                         }));
    }
    return PopupLib::makeConnectError(code, std::move(buttons));
}

void RequestScene::showProgress(int done, int total, int part)
{
    if (WaitBigLib* screen = loadingScreen()) screen->update(done, total, part, m_parts);
}

void RequestScene::showSpinner()
{
    if (!child(Waiting))
        addChild(WaitSmallLib::createWithConnect(), 0, Waiting)->setPosition(contentSize().middle());
}

void RequestScene::showLoadingScreen()
{
    removeChild(Waiting);
    addChild(WaitBigLib::create(), 0, Waiting)->setPosition(contentSize().middle());
    m_wait = RequestLook::Wait::LoadingScreen;
}

WaitBigLib* RequestScene::loadingScreen() const
{
    // The spinner has the same tag, so m_wait has to say which of the two is there before the
    // child is taken for a WaitBigLib.
    return m_wait == RequestLook::Wait::LoadingScreen ? child<WaitBigLib>(Waiting) : nullptr;
}

// The loading screen may show one, which would lie above whatever comes next.
void RequestScene::closePages()
{
    if (Node* screen = loadingScreen())
        for (auto& child : screen->children())
            if (auto* page = dynamic_cast<WebView*>(child.get())) page->destory();
}

// The flag makes the next update() reset the connection before the step runs, so a step tried
// again doesn't meet the status its failure left behind.
void RequestScene::start(Step step)
{
    m_step = step;
    m_isNewStep = true;
}

void RequestScene::goOn()
{
    ++m_next;
    start(Step::Begin);
}

void RequestScene::fail(int code)
{
    // Idle here means that a held turn has failed. As m_next still points at it, Retry through
    // Begin calls the same function again.
    m_failed = m_step == Step::Idle ? Step::Begin : m_step;
    // Otherwise a reply that could not be kept stays in m_reply, and Retry stores that one again
    // without asking the server twice.
    if (m_step == Step::Keep && (m_request.onlyReads || m_request.mayRepeat)) {
        m_failed = Step::Ask;
        // Who gives up has lost nothing.
        if (m_request.onlyReads) m_isAnswered = false;
    }
    m_step = Step::Idle;
    closePages();
    auto popup = errorPopup(code, bind(this, &RequestScene::answerError));
    popup->setPosition(contentSize().middle());
    addChild(popup, 0, ErrorPopup);
}

void RequestScene::answerError(MenuItem* button)
{
    button->setEnabled(false);
    if (button->tag() == PopupLib::Retry) {
        Sound::playEffect("SE/All/ContentSelect.wav");
        removeChild(ErrorPopup);
        start(m_failed);
    } else {
        Sound::playEffect("SE/All/ReturnSelect.wav");
        m_isAnswered || m_isUnsure ? giveUpAnswered() : giveUp();
    }
}

void RequestScene::update()
{
    // Whatever ran above this scene in the meantime has used the same line.
    if (std::exchange(m_isNewStep, false)) Connect::get().init();
    switch (m_step) {
        case Step::Idle:
            return;
        case Step::Begin:
            return begin();
        case Step::Ask:
            return ask();
        case Step::Keep:
            return keep();
        case Step::Fetch:
            return fetch();
        case Step::Report:
            return report();
    }
}

void RequestScene::begin()
{
    // Made here and not in the constructor, where a virtual call would not reach the derived
    // scene's requests().
    if (m_requests.empty()) m_requests = requests();
    while (m_step == Step::Begin) {
        if (m_next == m_requests.size()) {
            m_step = Step::Idle;
            closePages();
            if (!loadingScreen()) removeChild(Waiting);
            return done();
        }
        const size_t turn = m_next;
        m_request = m_requests[turn]();
        // The function may have held, failed or gone on by itself. The first two leave the step
        // Idle. goOn() leaves it at Begin but raises m_next, say from 1 to 2; without the second
        // test the empty request would raise it again and skip turn 2.
        if (m_step != Step::Begin || m_next != turn) return;
        m_isUnsure = false;
        // Retry returns to Ask and not to here, so this stays the time of the first attempt.
        m_begunAt = Clock::now();
        if (m_request.path.empty())
            ++m_next;
        else
            m_step = Step::Ask;
    }
    ask();
}

void RequestScene::ask()
{
    Connect& client = Connect::get();
    // This runs again each frame until the reply is there: Idle on entry means that nothing has
    // been sent yet. After the wait it means success, and any other status is a failure.
    if (client.getStatus() == Connect::Idle) {
        Dictionary body = m_request.flags;
        const std::string& version = m_request.version;
        if (!version.empty() && m_request.tellsVersion)
            body.set("file_version", UserLib::readVersion(version));
        for (auto& [key, value] : m_request.keys) body.set(key, value);
        client.connectPost(m_request.path, body);
    }
    if (client.getStatus() == Connect::Waiting) return;

    m_reply = client.getJsonDictionary();
    auto code = static_cast<int>(m_reply.number("code"));
    // Once an answer is lost the doubt lasts through further tries until the server is heard.
    // Lost, then no connection: still unsure. Lost, then a refusal that was heard: sure again.
    // Requests that may be repeated never raise it. answerError() uses it to choose where giving
    // up leads.
    m_isUnsure = !client.hasHeard() && (m_isUnsure || client.isLost() || !m_reply.exists()) &&
                 !m_request.onlyReads && !m_request.mayRepeat;
    if (client.getStatus() != Connect::Idle) return fail(code);
    const _Define& d = define();
    if (!m_reply.exists()) return fail(d.DEF_RETURN_CODE_BAD_ACCESS);
    // Stored even when the reply reports a failure, so that its code is judged by the table it
    // came with.
    for (const Part& part : m_request.parts)
        if (part.need == BeforeCode && !part.write(m_reply.dictionary(part.key)))
            return fail(code == d.DEF_RETURN_CODE_SUCCESS ? keepingError(0, part.key) : code);
    if (DownloadLib::checkReturnCode(code) != d.DEF_RETURN_CODE_SUCCESS) {
        // Only a refusal that was really heard is passed over; a broken connection still brings
        // the popup.
        if (m_request.mayBeRefused && client.hasHeard()) return goOn();
        return fail(code);
    }
    m_isAnswered = true;
    m_isUnsure = false;
    // Set before keep() runs, because fail() reads m_step to decide what Retry repeats.
    start(Step::Keep);
    keep();
}

void RequestScene::keep()
{
    for (const Part& part : m_request.parts) {
        const Dictionary& value = m_reply.dictionary(part.key);
        if (part.need == BeforeCode) continue;
        if (part.need == Required || value.exists()) {
            if (!part.write(value) && part.need != ResultIgnored) return fail(keepingError(0, part.key));
        } else if (part.drop) {
            // Reached when a part that isn't required is missing. One without a drop, such as from
            // kept(), stays as it was.
            part.drop();
        }
    }
    if (m_request.read && !m_request.read(m_reply)) return fail(keepingError(m_request.useless));

    // Nothing below can fail in this step, so a repeated Keep doesn't list the same files twice.
    for (auto& path : DownloadLib::setDLPath(m_reply)) m_listed.files.push_back(path);
    if (!m_request.skipsExisting) m_listed.skipsExisting = false;
    if (!m_request.version.empty()) {
        std::string before = UserLib::readVersion(m_request.version), now = m_reply.text("file_version");
        // With "3" on the phone and "4" in the reply, existing files are fetched again; with "3"
        // in both, or none on the phone, they are skipped. The flag holds for the whole list, so
        // one changed data set renews the files of all requests gathered in it.
        if (!before.empty() && before != now) m_listed.skipsExisting = false;
        m_listed.versions.set(m_request.version, now);
    }
    if (m_request.nextPage)
        if (Request next = m_request.nextPage(m_reply); !next.path.empty()) {
            // The page takes the request's place, so Retry asks for this page and not for the
            // first, and its own nextPage decides whether another follows.
            m_request = std::move(next);
            return start(Step::Ask);
        }
    if (m_request.isFollowed) return goOn();
    if (m_request.checksLogin) checkLogin(m_reply);
    chooseFiles(m_listed.files);
    // This has to come before the fetching, after which the new files would exist as well and drop
    // out of the report.
    if (m_request.report == Request::Report::Fetched) std::erase_if(m_listed.files, File::fileExists);
    // The cap keeps the count within the total: with two steps, a third reply still counts as 2.
    // When both are done and 3 of 10 files are there, the screen shows 5 of 12.
    m_stepsDone = std::min(m_stepsDone + 1, m_steps);
    if (m_steps) showFetched();
    start(Step::Fetch);
}

void RequestScene::checkLogin(const Dictionary& reply)
{
    // A server that is asked again repeats its first answer, which knows nothing of a day that came since.
    share().checkedAt = m_begunAt;
    const bool isNew = reply.number("login_check") != 0;
    // ParticleUpdate is a request scene too, but its request has checksLogin off and reports
    // nothing, so it can't push another of itself.
    if (isNew || ParticleUpdate::isPending()) StillScene::push<ParticleUpdate>(*this, isNew);
}

void RequestScene::showFetched()
{
    showProgress(m_stepsDone + static_cast<int>(m_listed.fetched),
                 m_steps + static_cast<int>(m_listed.files.size()), m_parts);
}

void RequestScene::fetch()
{
    Connect& client = Connect::get();
    auto& [files, fetched, skipsExisting, versions] = m_listed;
    const auto isWanted = [this](size_t file) {
        return file < m_listed.files.size() &&
               (!m_listed.skipsExisting || !DownloadLib::hasCome(m_listed.files[file]));
    };
    // The position outlives a failure, so Retry goes on with the file that failed and not with the
    // first.
    while (fetched < files.size()) {
        const std::string& path = files[fetched];
        // A busy connection is already at work on this file, which is then seen through to its
        // end.
        if (client.getStatus() != Connect::Idle || isWanted(fetched)) {
            if (m_wait == RequestLook::Wait::LoadingScreenForFiles) showLoadingScreen();
            client.connectGet(path);
            // Hundreds of small files would take as many frames.
            if (client.getStatus() == Connect::Waiting)
                return client.whenEnded(bind(this, [this] {
                    // Goes on at once instead of at the next frame, unless the scene isn't
                    // running; update() then takes the step up again later.
                    if (isRunning()) fetch();
                }));
            if (client.getStatus() != Connect::Received) return fail(client.getHttpStatusCode());
            if (!client.writeBinary(path, isWanted(fetched + 1) ? files[fetched + 1] : ""))
                return fail(keepingError());
        }
        ++fetched;
        showFetched();
    }
    // Versions are written only after the last file, so a fetch that breaks off leaves the old one
    // to be told to the server next time. Those from replies count only if files are listed, those
    // from storeVersion() in either case.
    if (!files.empty())
        for (auto& [key, version] : versions) m_versions.set(key, version);
    for (auto& [key, version] : m_versions)
        if (!UserLib::writeVersion(key, *version.text())) return fail(keepingError());
    DownloadLib::Save_DL_FILE_Ver();
    start(Step::Report);
}

void RequestScene::report()
{
    using Report = Request::Report;
    const auto& files = m_listed.files;
    if (!files.empty() && m_request.report != Report::None) {
        const bool isChecked = m_request.report == Report::Fetched;
        Connect& client = Connect::get();
        if (client.getStatus() == Connect::Idle) {
            Dictionary body =
                isChecked ? RequiredCheckLib::requiredCheck() : RequiredCheckLib::requiredNotCheck();
            for (size_t i = 0; i < files.size(); ++i) body.set(std::to_string(i + 1), files[i]);
            client.connectPost("cache/set_dl_list.php", body);
        }
        if (client.getStatus() == Connect::Waiting) return;
        // For the other kind of report it is enough that the sending has ended; its answer isn't
        // read.
        if (isChecked) {
            Dictionary reply = client.getJsonDictionary();
            auto code = DownloadLib::checkReturnCode(static_cast<int>(reply.number("code")));
            if (code != define().DEF_RETURN_CODE_SUCCESS) return fail(code);
            checkLogin(reply);
        }
    }
    // Cleared only now, since a failed report needs the list again for Retry.
    m_listed = {};
    m_versions = {};
    goOn();
}

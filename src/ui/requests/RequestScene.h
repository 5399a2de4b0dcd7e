#pragma once

#include "engine/nodes/Menu.h"
#include "ui/requests/Request.h"

// What the player sees while a request scene works.
struct RequestLook {
    // Fills the screen. Without it, the still picture of the caller lies behind a veil.
    std::string picture;
    bool isVeiled = true;
    // The loading screen shows how far it is; it may also come only when there are files to fetch.
    enum class Wait { Nothing, Spinner, LoadingScreen, LoadingScreenForFiles } wait = Wait::Spinner;
    // Seconds before the first request.
    float delay = 0;
    // What the loading screen counts; the last part is the fetching of files.
    int parts = 1;
    // So many replies count there like files.
    int steps = 0;
};

// A screen that asks the game server for something and goes on when it has been done. It sends, waits, stores
// the reply, makes the login check, fetches the files that the reply lists and reports them. When a step
// fails it says so, and the player may try that step again: what the server has done is never asked for
// twice. TutorialInterChangeDownload is a small one; most screens only need ask() of Ask.h.
class RequestScene : public Layer {
public:
    explicit RequestScene(const RequestLook& look = {});

protected:
    using enum Part::Need;

    virtual Request request() { return {}; }
    // Asks for the server's constants, by itself or before other requests.
    static Request constants(bool isFollowed = false);
    // For scenes that ask several things, one after another. One without a path is left out.
    virtual Requests requests();
    // All is done: here the scene leaves.
    virtual void done() = 0;
    // Where a player ends who gives up before the server has done anything: at the bottom of the stack.
    virtual void giveUp();
    // Where one ends who gives up after that, or when its answer was lost, with something still missing on
    // the phone: at the title, from where a login brings it. Never back where the same thing could be asked
    // for again.
    virtual void giveUpAnswered();
    // Its buttons are those of PopupLib::ErrorButton. What has ended meanwhile has a message of its own that
    // leads on.
    virtual RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons);
    void showProgress(int done, int total, int part);
    // For a scene that begins without it.
    void showSpinner();
    // Puts the files that all replies have listed in order, before the first is fetched.
    virtual void chooseFiles(std::vector<std::string>&) {}
    // The last one that came.
    const Dictionary& reply() const { return m_reply; }
    // Whether the server may have done it all the same: an answer was lost, and no later one says yes.
    bool isUnsure() const { return m_isUnsure; }

    // Has a version stored when the last listed file is there, or at once when none is.
    void storeVersion(const std::string& key, const std::string& version) { m_versions.set(key, version); }
    // For what is no request, in its place among them: hold, then go on or fail.
    void hold() { m_step = Step::Idle; }
    void goOn();
    void fail(int code);

private:
    enum class Step { Idle, Begin, Ask, Keep, Fetch, Report };

    void update();
    void start(Step step);
    void begin();
    void ask();
    void keep();
    void fetch();
    void showFetched();
    void report();
    void checkLogin(const Dictionary& reply);
    void answerError(MenuItem* button);
    void showLoadingScreen();
    class WaitBigLib* loadingScreen() const;
    void closePages();

    // What the replies have listed and the phone does not have yet.
    struct Listed {
        std::vector<std::string> files;
        size_t fetched = 0;
        bool skipsExisting = true;
        Dictionary versions;
    };

    RequestLook::Wait m_wait;
    int m_parts;
    int m_steps, m_stepsDone = 0;
    Requests m_requests;
    size_t m_next = 0;
    Request m_request;
    Dictionary m_reply;
    Listed m_listed;
    Dictionary m_versions;
    Step m_step = Step::Begin;
    Step m_failed = Step::Begin;
    int64_t m_begunAt = 0;
    bool m_isNewStep = true;
    bool m_isAnswered = false;
    bool m_isUnsure = false;
};

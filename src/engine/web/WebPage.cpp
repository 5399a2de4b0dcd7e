/*
 * Loads a page and its pictures through HttpClient and shows them as a PagePanel in the director's
 * overlay. State holds everything: load empties it and sends for the page, finish draws the words
 * and then asks for the pictures, and each picture that arrives draws again. draw is the one place
 * where the panel comes and goes, so whatever changes what is seen has to call it. The callbacks
 * hold a bare pointer to State, which is why clear withdraws its transfers.
 */
#include "engine/web/WebPage.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/Director.h"
#include "engine/drawing/Pixels.h"
#include "engine/web/HttpClient.h"
#include "engine/web/PagePanel.h"

namespace {

std::vector<WebPage*> pages;

// Where a page's picture lies, which may tell it from the page's server or folder on.
std::string addressFrom(const std::string& page, const std::string& to)
{
    if (WebPage::isAddress(to)) return to;
    // The page must contain "://", which load makes sure of. Without a path, the whole address
    // counts as the server.
    const size_t server = page.find("://") + 3, path = std::min(page.find('/', server), page.size());
    if (to.starts_with('/')) return page.substr(0, path) + to;
    // The query is cut off first as it may hold slashes: from "/a/b?x=/y", "c.png" leads to
    // "/a/c.png". If the last slash lies before the server's name, the page has no path and the
    // picture is sought right below the server.
    const size_t folder = page.substr(0, page.find('?')).rfind('/');
    return (folder < server ? page.substr(0, path) : page.substr(0, folder)) + "/" + to;
}

}  // namespace

struct WebPage::State {
    std::string url;
    std::string userAgent;
    HtmlText page;
    Rect framePixels;
    // The page's own and those of its pictures.
    std::vector<uint64_t> transfers;
    PagePanel::Pictures pictures;
    // Those on the phone, for as long as the page is.
    std::vector<std::string> files;
    RefPtr<PagePanel> panel;
    bool shown = false;
    bool loaded = false;
    bool failed = false;
    bool hidesUntilLoaded = false;

    // A callback that came after State is gone would write into freed memory.
    ~State() { clear(); }

    // A page that failed is still in sight with its message, unless it was to hide until loaded.
    bool isInSight() const { return shown && ((loaded && !failed) || !hidesUntilLoaded); }

    void send(HttpRequest request, std::function<void(const HttpResponse&)> hear)
    {
        transfers.push_back(HttpClient::forPages().send(std::move(request), std::move(hear)));
    }

    void clear()
    {
        // Transfers that are already done are still in the list; withdrawing them does nothing.
        for (const uint64_t transfer : transfers) HttpClient::forPages().withdraw(transfer);
        transfers.clear();
        // shown and hidesUntilLoaded stay, so a page that loads another address remains as visible
        // as it was asked to be.
        loaded = failed = false;
        page = {};
        pictures.clear();
        for (const std::string& file : files) Files::remove(file);
        files.clear();
    }

    void draw()
    {
        // Read before the old panel goes, so the reader keeps the place when a picture arrives and
        // the panel is built anew.
        const float scrolled = panel ? panel->scrolled() : 0;
        if (panel) panel->removeFromParent();
        panel = nullptr;
        if (!isInSight()) return;
        Director& director = Director::get();
        // framePixels counts y from the bottom, and is turned here to count from the top. Position
        // and size then go from pixels to the director's points.
        Point corner = director.pointFromFrame({framePixels.x, director.frameSize().height - framePixels.y});
        Size size = framePixels.size() / director.viewScale();
        panel = make<PagePanel>(Rect{corner.x, corner.y, size.width, size.height}, page, pictures);
        panel->scrollTo(scrolled);
        director.overlay().addChild(panel);
    }

    void fail()
    {
        // Before finish, because finish draws and isInSight asks for it. The message becomes the
        // page's title, which the panel shows when there are no lines.
        failed = true;
        finish({"網頁無法顯示"});
    }

    void finish(HtmlText what)
    {
        page = std::move(what);
        loaded = true;
        draw();
        for (const HtmlText::Line& line : page.lines)
            if (line.kind == HtmlText::Kind::Picture) fetch(line.text);
    }

    // The page is there to be read before its pictures are.
    void fetch(const std::string& picture)
    {
        send({.url = addressFrom(url, picture)}, [this, picture](const HttpResponse& response) {
            // What isn't a picture counts as not received.
            if (!response.succeeded || Pixels::sizeOf(response.body) == Size{}) return;
            // The transfer's number keeps the names of pictures apart.
            const std::string file =
                Files::writableFolder() + "WebPage/" + std::to_string(response.transfer) + ".png";
            if (!Files::write(file, response.body)) return;
            // Noted before the texture is tried, so clear also removes a file that turns out to be
            // no use.
            files.push_back(file);
            RefPtr<Texture> texture = Texture::load(file);
            if (texture->isEmpty()) return;
            // The key is the text from the page and not the full address, since the panel looks
            // pictures up by it.
            pictures[picture] = std::move(texture);
            draw();
        });
    }
};

bool WebPage::isAddress(const std::string& url)
{
    return url.starts_with("http://") || url.starts_with("https://");
}

WebPage::WebPage() : m_state(std::make_unique<State>())
{
    pages.push_back(this);
}

WebPage::~WebPage()
{
    // Takes the panel out of the overlay, which State's own end doesn't do.
    hide();
    std::erase(pages, this);
}

std::unique_ptr<WebPage> WebPage::open(const std::string& url, Rect framePixels, const std::string& userAgent)
{
    std::unique_ptr<WebPage> page(new WebPage);
    page->m_state->framePixels = framePixels;
    page->m_state->userAgent = userAgent;
    page->load(url);
    return page;
}

void WebPage::load(const std::string& url)
{
    m_state->url = url;
    // A late response for the old address could otherwise replace the new page.
    m_state->clear();
    if (!isAddress(url)) return m_state->fail();
    m_state->draw();
    HttpRequest request{.url = url};
    if (!m_state->userAgent.empty()) request.headers.push_back("User-Agent: " + m_state->userAgent);
    // Captures State, not the page; clear withdraws the transfer before State ends.
    m_state->send(std::move(request), [state = m_state.get()](const HttpResponse& response) {
        response.succeeded ? state->finish(HtmlText::read(response.body)) : state->fail();
    });
}

void WebPage::show()
{
    m_state->shown = true;
    m_state->draw();
}

void WebPage::hide()
{
    m_state->shown = false;
    m_state->draw();
}

void WebPage::hideUntilLoaded()
{
    m_state->hidesUntilLoaded = true;
    m_state->draw();
}

bool WebPage::isLoaded() const
{
    return m_state->loaded;
}

bool WebPage::isInSight() const
{
    return m_state->isInSight();
}

Rect WebPage::rect() const
{
    return m_state->framePixels;
}

const std::string& WebPage::url() const
{
    return m_state->url;
}

const std::string& WebPage::title() const
{
    return m_state->page.title;
}

std::string WebPage::text() const
{
    return m_state->page.text();
}

// In the order of opening. It is the live list, so opening or closing a page while going through
// it changes it.
const std::vector<WebPage*>& WebPage::all()
{
    return pages;
}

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
    const size_t server = page.find("://") + 3, path = std::min(page.find('/', server), page.size());
    if (to.starts_with('/')) return page.substr(0, path) + to;
    const size_t folder = page.substr(0, page.find('?')).rfind('/');
    return (folder < server ? page.substr(0, path) : page.substr(0, folder)) + "/" + to;
}

}  // namespace

struct WebPage::State : std::enable_shared_from_this<State> {
    std::string url;
    std::string userAgent;
    HtmlText page;
    Rect framePixels;
    uint64_t transfer = 0;
    PagePanel::Pictures pictures;
    // Those on the phone, for as long as the page is.
    std::vector<std::string> files;
    RefPtr<PagePanel> panel;
    bool shown = false;
    bool loaded = false;
    bool hidesUntilLoaded = false;

    ~State() { clear(); }

    bool isInSight() const { return shown && (loaded || !hidesUntilLoaded); }

    void clear()
    {
        page = {};
        pictures.clear();
        for (const std::string& file : files) Files::remove(file);
        files.clear();
    }

    void draw()
    {
        const float scrolled = panel ? panel->scrolled() : 0;
        if (panel) panel->removeFromParent();
        panel = nullptr;
        if (!isInSight()) return;
        Director& director = Director::get();
        Point corner = director.pointFromFrame({framePixels.x, director.frameSize().height - framePixels.y});
        Size size = framePixels.size() / director.viewScale();
        panel = make<PagePanel>(Rect{corner.x, corner.y, size.width, size.height}, page, pictures);
        panel->scrollTo(scrolled);
        director.overlay().addChild(panel);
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
        const uint64_t ofPage = transfer;
        HttpClient::get().send({.url = addressFrom(url, picture)},
                               [weak = weak_from_this(), picture, ofPage](const HttpResponse& response) {
                                   auto state = weak.lock();
                                   // What isn't a picture counts as not received.
                                   if (!state || state->transfer != ofPage || !response.succeeded ||
                                       Pixels::sizeOf(response.body) == Size{})
                                       return;
                                   const std::string file = Files::writableFolder() + "WebPage/" +
                                                            std::to_string(response.transfer) + ".png";
                                   if (!Files::write(file, response.body)) return;
                                   state->files.push_back(file);
                                   RefPtr<Texture> texture = Texture::load(file);
                                   if (texture->isEmpty()) return;
                                   state->pictures[picture] = std::move(texture);
                                   state->draw();
                               });
    }
};

bool WebPage::isAddress(const std::string& url)
{
    return url.starts_with("http://") || url.starts_with("https://");
}

WebPage::WebPage() : m_state(std::make_shared<State>())
{
    pages.push_back(this);
}

WebPage::~WebPage()
{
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
    static constexpr const char* Failed = "網頁無法顯示";
    m_state->url = url;
    m_state->clear();
    m_state->loaded = false;
    m_state->transfer = 0;
    if (!isAddress(url)) return m_state->finish({Failed});
    m_state->draw();
    HttpRequest request{.url = url};
    if (!m_state->userAgent.empty()) request.headers.push_back("User-Agent: " + m_state->userAgent);
    m_state->transfer = HttpClient::get().send(
        std::move(request), [weak = std::weak_ptr(m_state)](const HttpResponse& response) {
            auto state = weak.lock();
            // A page asked for since then has taken this one's place.
            if (!state || state->transfer != response.transfer) return;
            state->finish(response.succeeded ? HtmlText::read(response.body) : HtmlText{Failed});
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

const std::vector<WebPage*>& WebPage::all()
{
    return pages;
}

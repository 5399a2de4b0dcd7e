/*
 * Shows the title and text of a web page as labels in a scrolling panel on the director's overlay.
 * load resets the state and sends a request; when the reply comes, finish stores what was read and
 * draws. Most changes to the shared State end in draw, which throws the panel away and builds a
 * new one if the page is in sight. The reply's callback holds the State weakly, so a page may be
 * destroyed while a transfer runs.
 */
#include "engine/WebPage.h"

#include <limits>
#include <sstream>

#include "engine/ColorLayer.h"
#include "engine/Director.h"
#include "engine/HtmlText.h"
#include "engine/HttpClient.h"
#include "engine/Label.h"
#include "engine/ScrollView.h"

namespace {

constexpr const char* Font = "Verdana-Bold";
constexpr float TitleSize = 15;
constexpr float TextSize = 11;
constexpr float Margin = 10;
constexpr float Gap = 5;

// Not owned: the constructor adds a page and the destructor takes it out.
std::vector<WebPage*> pages;

// The page on white, to be dragged up and down. It keeps its touches from the game below.
RefPtr<Layer> makePanel(Rect place, const std::string& title, const std::string& text)
{
    std::vector<RefPtr<Label>> lines;
    auto addLine = [&](const std::string& line, float size) {
        lines.push_back(Label::create(line, Font, size, {place.width - 2 * Margin, 0}, Align::Left));
    };
    if (!title.empty()) addLine(title, TitleSize);
    std::istringstream in(text);
    // Most pages begin with their title, which is there already.
    for (std::string line; std::getline(in, line);)
        if (lines.size() != 1 || line != title) addLine(line, TextSize);

    float length = 2 * Margin;
    for (auto& line : lines) length += line->height() + Gap;
    auto content = Node::create();
    // At least as high as the panel, so that a short page starts at the top. Labels of 20 and 15
    // need 20 + 25 + 20 = 65; in a panel 200 high the content is 200 and the first label's top is
    // at 190.
    content->setContentSize({place.width, std::max(length, place.height)});
    float y = content->height() - Margin;
    for (auto& line : lines) {
        line->setColor(Black);
        line->setAnchor(0, 1);
        line->setPosition(Margin, y);
        y -= line->height() + Gap;
        content->addChild(line);
    }

    auto panel = ColorLayer::create(White, place.size());
    panel->setPosition(place.x, place.y);
    auto view = ScrollView::create(place.size(), content, Direction::Vertical);
    view->setTouchPriority(std::numeric_limits<int>::min());
    view->setSwallowsTouches(true);
    view->setOffset(view->leastOffset());
    panel->addChild(view);
    return panel;
}

}  // namespace

struct WebPage::State {
    std::string url;
    std::string userAgent;
    HtmlText page;
    Rect framePixels;
    // The request whose reply is awaited; replies to others are ignored.
    uint64_t transfer = 0;
    RefPtr<Layer> panel;
    bool shown = false;
    bool loaded = false;
    bool hidesUntilLoaded = false;

    bool isInSight() const { return shown && (loaded || !hidesUntilLoaded); }

    // A rebuilt panel starts at the top again, so a redraw loses the scroll position.
    void draw()
    {
        if (panel) panel->removeFromParent();
        panel = nullptr;
        if (!isInSight()) return;
        Director& director = Director::get();
        // Turns y around within the frame: 100 in a frame 600 high becomes 500.
        Point corner = director.pointFromFrame({framePixels.x, director.frameSize().height - framePixels.y});
        Size size = framePixels.size() / director.viewScale();
        panel = makePanel({corner.x, corner.y, size.width, size.height}, page.title, page.text);
        director.overlay().addChild(panel);
    }

    void finish(HtmlText what)
    {
        page = std::move(what);
        // Set after a failure too, so that its message shows even with hidesUntilLoaded.
        loaded = true;
        draw();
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
    // Takes the panel off the overlay, which would otherwise go on showing it.
    hide();
    std::erase(pages, this);
}

std::unique_ptr<WebPage> WebPage::open(const std::string& url, Rect framePixels, const std::string& userAgent)
{
    std::unique_ptr<WebPage> page(new WebPage);
    // Both must be set before load, which draws and builds the request.
    page->m_state->framePixels = framePixels;
    page->m_state->userAgent = userAgent;
    page->load(url);
    return page;
}

void WebPage::load(const std::string& url)
{
    static constexpr const char* Failed = "網頁無法顯示";
    m_state->url = url;
    m_state->page = {};
    m_state->loaded = false;
    // From here a reply to the former request no longer matches, even if the new address is
    // refused below.
    m_state->transfer = 0;
    if (!isAddress(url)) return m_state->finish({Failed, ""});
    // Until the reply comes, a shown page is an empty panel, or none with hidesUntilLoaded.
    m_state->draw();
    HttpRequest request{.url = url};
    if (!m_state->userAgent.empty()) request.headers.push_back("User-Agent: " + m_state->userAgent);
    m_state->transfer = HttpClient::get().send(
        std::move(request), [weak = std::weak_ptr(m_state)](const HttpResponse& response) {
            auto state = weak.lock();
            // A page asked for since then has taken this one's place.
            if (!state || state->transfer != response.transfer) return;
            state->finish(response.succeeded ? HtmlText::read(response.body) : HtmlText{Failed, ""});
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
    // Stays on for later loads, so the page also vanishes while those run.
    m_state->hidesUntilLoaded = true;
    m_state->draw();
}

void WebPage::setRect(Rect framePixels)
{
    m_state->framePixels = framePixels;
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

const std::string& WebPage::text() const
{
    return m_state->page.text;
}

// Opening or closing a page changes this list, so do neither while walking it.
const std::vector<WebPage*>& WebPage::all()
{
    return pages;
}

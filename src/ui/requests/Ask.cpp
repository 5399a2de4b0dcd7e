/*
 * Runs one request in a scene and acts on how it ends. The scene holds the whole Ask; success,
 * giving up and a listed error message lead to a Next, whose function gets the asking layer and
 * the reply. The free functions put the scene over a still picture of the caller or on its own.
 */
#include "ui/requests/Ask.h"

#include "core/StillScene.h"
#include "engine/data/Fill.h"
#include "ui/WaitSceneChange.h"

namespace {

class AskScene final : public RequestScene {
public:
    // The base is initialised first, so it reads the look before the rest is moved into the
    // member.
    explicit AskScene(Ask what) : RequestScene(what.look), m_what(std::move(what)) {}

private:
    Request request() override { return m_what.request; }
    void done() override { m_what.next.act(*this, reply()); }
    void giveUp() override { leave(m_what.giveUp); }
    void giveUpAnswered() override { leave(m_what.giveUpAnswered); }
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override
    {
        // Forgets where an earlier message led, in case this code has none of its own.
        m_leads.reset();
        for (const auto& [known, text, note, next, button] : m_what.messages) {
            // An entry without a known code matches every code, so entries after it are never
            // reached.
            if (known && code != define().*known) continue;
            m_leads = next;
            return note.empty() ? PopupLib::makeSimpleError(text, std::move(buttons))
                                : PopupLib::makeAttenError(text, note, std::move(buttons), button);
        }
        return RequestScene::errorPopup(code, std::move(buttons));
    }
    // The way out that belongs to the shown message goes before the general one for giving up.
    void leave(const Next& otherwise) { (m_leads ? *m_leads : otherwise).act(*this, reply()); }

    Ask m_what;
    // Where the message that is shown leads.
    std::optional<Next> m_leads;
};

}  // namespace

Next::Next() : act([](Layer&, const Dictionary&) { Director::get().pop(); }) {}

Next::Next(Routes::Screen screen)
    : act([screen = std::move(screen)](Layer& asking, const Dictionary&) {
          WaitSceneChange::change(asking, screen());
      })
{
}

Next Next::plainly(Routes::Screen screen)
{
    return Act(
        [screen = std::move(screen)](Layer&, const Dictionary&) { Director::get().replaceAll(screen()); });
}

Next Next::toRoot()
{
    return Act([](Layer&, const Dictionary&) { Director::get().popToRoot(); });
}

Next Next::toTitle()
{
    return Routes::Screen([] { return routes().title(); });
}

void ask(Layer& caller, Ask what)
{
    Director::get().push(askOver(caller, std::move(what)));
}

RefPtr<Scene> askOver(Layer& caller, Ask what)
{
    return StillScene::over(caller, make<AskScene>(std::move(what)));
}

std::vector<Ask::Message> nameMessages()
{
    // The limit is filled in here, so the definitions must be loaded before this is called.
    return {{&_Define::DEF_RETURN_CODE_NG_WORD_ERROR, "含有禁止文字"},
            {&_Define::DEF_RETURN_CODE_UNDER_WORD_ERROR, "玩家名稱為空白"},
            {&_Define::DEF_RETURN_CODE_OVER_WORD_ERROR,
             fill("設定之玩家名稱已超過%d字", define().DEF_USER_MAX_NAME)}};
}

RefPtr<Scene> askScene(Ask what)
{
    return Scene::with(make<AskScene>(std::move(what)));
}

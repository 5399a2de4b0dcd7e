#pragma once

#include <functional>

#include "engine/nodes/Menu.h"

// The button that tells which of two values a list shows, and remembers it. The lists of one kind share what
// they remember. Its middle is at its position.
class ViewChangeLib final : public Menu {
public:
    enum class Kind {
        CreateWeapon,
        SaleWeapon,
        ChangeWeapon,
        CharList,
        PartyEdit,
        ExploreEdit,
        Powerup,
        CharaSale,
        Count,
    };

    // The screen is told when the view has changed.
    static RefPtr<ViewChangeLib> create(Kind kind, std::function<void()> changed)
    {
        return make<ViewChangeLib>(kind, std::move(changed));
    }
    ViewChangeLib(Kind kind, std::function<void()> changed);

    // 1 or 2.
    int8_t getIdx() const { return m_view; }

private:
    RefPtr<Node> makePicture() const;
    void change();

    Kind m_kind;
    int8_t m_view;
    MenuItem* m_button;
    std::function<void()> m_changed;
};

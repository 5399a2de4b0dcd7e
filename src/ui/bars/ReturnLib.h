#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Menu.h"

// The back bar: an arrow and the screen's title in one button. It stands by its centre.
class ReturnLib final : public Layer {
public:
    enum class Length { Short, Long };

    // The title is a picture under "All/Return/".
    static RefPtr<ReturnLib> create(Length length, const std::string& title, MenuItem::Callback callback)
    {
        return make<ReturnLib>(length, title, std::move(callback));
    }
    ReturnLib(Length length, const std::string& title, MenuItem::Callback callback);

    void setEnabled(bool enabled) { m_menu->setEnabled(enabled); }

private:
    Menu* m_menu;
};

#pragma once

#include "core/DefineLib.h"
#include "device/Desktop.h"
#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "engine/nodes/Menu.h"
#include "engine/PerRun.h"
#include "tests/engine/Stage.h"
#include "tests/engine/TemporaryFolder.h"

// A phone with the game on it, which has never been started. Its constants are all different.
class Phone : public Stage {
public:
    Phone() { start(); }
    ~Phone()
    {
        Run::end();
        // It has no pictures.
        Missing::forget();
    }

    // As the phone starts the game again, with nothing but its files.
    void start()
    {
        Director::get().end();
        Run::end();
        Files::setAssetRoot(m_assets.path());
        Files::setWritableFolder(m_files.path());
    }
    // Gives the reply codes numbers from 100 on, in the order of the table.
    void giveConstants(Dictionary constants = {})
    {
        int code = 100;
#define KEY(type, name) \
    if (std::string(#name).starts_with("DEF_RETURN_CODE_")) constants.set(#name, code++);
        DEFINE_KEYS(KEY)
#undef KEY
        DefineLib::setData(constants);
    }
    // Presses a button of the running screen, wherever it is. False when none has this tag.
    static bool press(int tag)
    {
        MenuItem* button = find(*Director::get().scene()->layer(), tag);
        if (button) button->activate();
        return button;
    }
    const std::string& files() const
    {
        return m_files.path();
    }
    const std::string& assets() const
    {
        return m_assets.path();
    }
    Desktop& device()
    {
        return m_device;
    }

private:
    static MenuItem* find(Node& node, int tag)
    {
        for (auto& child : node.children()) {
            auto* button = dynamic_cast<MenuItem*>(child.get());
            if (button && button->tag() == tag) return button;
            if (MenuItem* inside = find(*child, tag)) return inside;
        }
        return nullptr;
    }

    TemporaryFolder m_files, m_assets;
    Desktop m_device{Desktop::Mode::Scripted};
};

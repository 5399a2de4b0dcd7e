#pragma once

#include "core/DefineLib.h"
#include "device/Desktop.h"
#include "engine/Files.h"
#include "engine/Missing.h"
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
    TemporaryFolder m_files, m_assets;
    Desktop m_device{Desktop::Mode::Scripted};
};

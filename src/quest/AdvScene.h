#pragma once

#include <optional>

#include "core/Routes.h"
#include "engine/nodes/Animation.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Menu.h"
#include "quest/AdvLog.h"
#include "records/quest/AdvScript.h"
#include "ui/Text.h"

// Tells a story over the screen that called it: two characters and a window in which their words write
// themselves. A tap turns the page, some shots offer two answers, and at the end it closes itself.
class AdvScene final : public ColorLayer {
public:
    explicit AdvScene(const Routes::Story& story);

    void touchEnded(const Touch& touch) override;

private:
    // One of the two places where somebody stands and speaks.
    struct Side {
        Animation* figure;
        Animation* emotion;
        Label* name;
        Node* balloon;
    };

    void addWindow(bool canSkip);
    Side addSide(bool isLeft);
    RefPtr<MenuItem> makeAnswer(const AdvChoice& choice, float rows);

    void open(std::optional<size_t> shot);
    void showPage();
    void show(const Side& side, const AdvCharacter& character);
    void playVoice(const std::string& voice);
    void write();
    void finishPage();
    void choose(const AdvChoice& choice);
    void openLog();
    void closeLog();
    void skip();
    void end();

    AdvScript m_script;
    std::function<void(size_t)> m_shown;
    uint8_t m_veil;
    size_t m_shot = 0;
    size_t m_page = 0;
    // What the player has answered, by the shot that asked.
    std::vector<std::string> m_answers;
    std::vector<AdvLog::Entry> m_read;

    Node* m_window = nullptr;
    Label* m_text = nullptr;
    Node* m_pageEnd = nullptr;
    Side m_left{};
    Side m_right{};
    // Only while the shot offers a choice.
    Node* m_choice = nullptr;
    // Only while it is open.
    Node* m_log = nullptr;

    // The page, and how much of it has been written.
    std::vector<std::string> m_letters;
    size_t m_written = 0;
    // Since the last letter.
    int m_frames = 0;
    bool m_hasEnded = false;
};

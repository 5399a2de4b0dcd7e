#pragma once

#include "growth/PickRules.h"
#include "ui/lists/PickScreen.h"

// A list of the player's characters from which some go for good. Before one goes that stands in a party or
// waits in an expedition, the player is asked.
class CharaPickScreen : public PickScreen {
protected:
    explicit CharaPickScreen(Selection::Kind kind) : PickScreen(kind) {}

    // Fills the rest of the screen; called last.
    void addCharas(bool areCounted = true);
    virtual std::vector<_DetailData> collectCharas() { return ownedCharas(); }
    virtual Standing standing(const _CharaData& chara) const = 0;
    virtual bool glows(const _CharaData&) const { return false; }

    // What is asked of one in a party, or in an expedition.
    struct Questions {
        const char* party = "已設定在隊伍中！\n要取消並重新選擇嗎？";
        const char* expedition = "已設定為探索隊！\n要取消並重新選擇嗎？";
    };
    virtual Questions questions() const { return {}; }

    // In the order of choosing, as the files have them now.
    std::vector<_CharaData> chosen() const;
    static std::vector<RefPtr<Node>> makeThumbnails(const std::vector<_CharaData>& charas);
    static bool hasRare(const std::vector<_CharaData>& charas);

    bool stays(uint32_t id) override;

    PickRules m_rules{picks(), Whereabouts::read()};

private:
    void chooseOrAsk(const _CharaData& chara);

    Dictionary m_owned;
};

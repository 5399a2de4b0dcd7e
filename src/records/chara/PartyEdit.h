#pragma once

#include "records/chara/Whereabouts.h"
#include "records/Standing.h"

// Parties of four while the player forms them. One of them is shown. A place in it and a character of the
// list are chosen in either order, and the character takes the place; two places that are chosen change over.
// Each change is stored at once, in the draft that is sent when the screen is left.
class PartyEdit {
public:
    static constexpr int None = -1;

    virtual ~PartyEdit() = default;

    // Anew from the files. The first reads what is the player's own, the second the parties as well.
    void readOwned();
    void read();

    // Another party, with nothing chosen.
    void show(size_t party);
    size_t shown() const { return m_shown; }
    const std::vector<_DetailData>& members() const { return m_members; }

    // What is chosen: a place from 0 on, or None, and a character by its u_id, or 0.
    int place() const { return m_place; }
    uint32_t chara() const { return m_chara; }
    void choosePlace(int place);
    // A second time takes it back.
    void chooseChara(const _CharaData& chara);
    void chooseNobody() { m_chara = 0; }

    // How a character of the list stands now.
    virtual Standing standing(const _CharaData& chara) const = 0;
    // What the player is asked before this one is chosen, or nothing.
    virtual std::string question(const _CharaData& chara) const = 0;

    // For the rules: whether it is in the party, or one of its group is who would stay beside it.
    bool has(uint32_t u_id) const;
    bool hasGroupOf(const _CharaData& chara) const;
    const Whereabouts& where() const { return m_where; }

protected:
    using Places = std::array<uint32_t, 4>;

    virtual void readParties(const Dictionary& charas) = 0;
    virtual Places& places() = 0;
    // Whoever joins the party may have to leave others.
    virtual void leaveOthers(uint32_t) {}
    virtual void keep() = 0;

    Whereabouts m_where;

private:
    void changed();
    void findMembers();

    Dictionary m_charas, m_weapons;
    std::vector<_DetailData> m_members;
    size_t m_shown = 0;
    int m_place = None;
    uint32_t m_chara = 0;
};

// Those that fight: as many as there can be, opened on the main one. A character may stand in several.
class BattleParties final : public PartyEdit {
public:
    BattleParties();

    const _PartyData& party() const { return m_where.parties[shown()]; }
    Standing standing(const _CharaData& chara) const override;
    std::string question(const _CharaData& chara) const override;

private:
    void readParties(const Dictionary& charas) override;
    Places& places() override { return m_where.parties[shown()].chara_uid; }
    void keep() override;
};

// Those for expeditions. Who joins one leaves every other party.
class ExpeditionParties final : public PartyEdit {
public:
    explicit ExpeditionParties(size_t shown);

    Standing standing(const _CharaData& chara) const override;
    std::string question(const _CharaData& chara) const override;

private:
    void readParties(const Dictionary& charas) override;
    Places& places() override { return m_where.expeditions[shown()].chara_uid; }
    void leaveOthers(uint32_t u_id) override;
    void keep() override;
};

#pragma once

#include <algorithm>
#include <array>

#include "server/Battles.h"
#include "server/Catalogue.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/server/TheWorld.h"

// The battles of the server's world, each with a party as strong as a player has by then.
class Stages {
public:
    Stages() : m_realm(readWorld(), server::Assets(""), m_folder.path(), 1)
    {
        DefineLib::setData(m_realm.world.table("constants"));
    }

    const server::World& world() const { return m_realm.world; }
    int64_t level(int64_t stage) const { return world().record("battles", stage).number("lv"); }

    BattleData battle(int8_t kind, uint32_t stage)
    {
        // Whom players have by then, what they carry, and who helps them.
        static constexpr struct {
            int64_t until;
            std::array<uint32_t, 4> members, weapons;
            uint32_t helper;
        } Ages[] = {{8, {1, 2, 3, 4}, {11, 14, 13, 6}, 900002},
                    {16, {1, 2, 3, 4}, {21, 14, 13, 18}, 900001},
                    {34, {13, 2, 3, 1}, {21, 22, 23, 24}, 900003},
                    {999, {13, 14, 16, 3}, {89, 90, 33, 34}, 900006}};
        const auto lv = static_cast<int>(level(stage));
        const auto& age = *std::ranges::find_if(Ages, [lv](const auto& one) { return lv < one.until; });
        server::Player& player = m_realm.players.add(++m_players);
        player.status.stage_id = lastStage(world());
        player.status.lv = static_cast<int16_t>(lv);
        for (size_t i = 0; i < age.members.size(); ++i) {
            const uint32_t member = player.parties[1].chara_uid[i] = player.addChara(age.members[i]);
            server::OwnedChara& chara = player.charas[member];
            chara.exp = server::charaAtLevel(world(), age.members[i], lv).exp;
            // Those of higher levels have broken their limits on the way.
            if (lv > 40) chara.lv_limit_num = uint8_t(world().define().DEF_CHARA_LV_LIMIT_NUM);
            if (lv > 30) chara.awakened = 2;
            chara.weapon_uid = player.addWeapon(age.weapons[i]);
        }
        return server::makeBattle(player, kind, stage, 1, age.helper);
    }

private:
    TemporaryFolder m_folder;
    server::Realm m_realm;
    uint32_t m_players = 0;
};

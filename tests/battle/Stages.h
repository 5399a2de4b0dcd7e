#pragma once

#include "core/Str.h"
#include "server/Battles.h"
#include "server/Catalogue.h"
#include "tests/engine/TemporaryFolder.h"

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
        constexpr const char* Weapons[] = {"11,14,13,6", "11,14,13,18", "21,14,23,18", "21,22,23,24"};
        constexpr uint32_t Helpers[] = {900002, 900009, 900001, 900003};
        const auto lv = static_cast<int>(level(stage));
        const size_t age = lv < 12 ? 0 : lv < 18 ? 1 : lv < 28 ? 2 : 3;
        server::Player& player = m_realm.players.add(++m_players);
        player.status.stage_id = 50;
        player.status.lv = static_cast<int16_t>(lv);
        const std::vector<int32_t> weapons = Str::splitNumbers(Weapons[age], ",");
        for (uint32_t i = 0; i < 4; ++i) {
            const uint32_t member = player.parties[1].chara_uid[i] = player.addChara(i + 1);
            player.charas[member].exp = server::charaAtLevel(world(), i + 1, lv).exp;
            player.charas[member].weapon_uid = player.addWeapon(static_cast<uint32_t>(weapons[i]));
        }
        return server::makeBattle(player, kind, stage, 1, Helpers[age]);
    }

private:
    static server::World readWorld()
    {
        std::string fault;
        return std::move(*server::World::read(TESTS_FOLDER "../server/world", "here", fault));
    }

    TemporaryFolder m_folder;
    server::Realm m_realm;
    uint32_t m_players = 0;
};

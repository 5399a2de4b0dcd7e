#pragma once

#include <array>
#include <filesystem>

#include "engine/Files.h"
#include "records/CharaLib.h"
#include "records/PartyLib.h"

// Puts everything that the server has for download on the phone.
inline void giveDownloads()
{
    for (const std::string folder : {"img", "motion"}) {
        std::string onPhone = Files::writableFolder() + folder;
        std::filesystem::remove_all(onPhone);
        std::filesystem::create_directory_symlink(TESMIR_ASSETS "/Server/" + folder, onPhone);
    }
}

// Makes these the player's only characters, and their party. Those without a chara_id are empty places.
inline void giveParty(std::array<_CharaData, 4> members)
{
    Dictionary charas;
    _PartyData party{.party_id = 1, .main_flg = 1};
    for (size_t i = 0; i < members.size(); ++i) {
        _CharaData& member = members[i];
        if (member.chara_id == 0) continue;
        member.u_id = party.chara_uid[i] = static_cast<uint32_t>(101 + i);
        if (member.motion_id == 0) member.motion_id = 1;
        if (member.lv_max == 0) member.lv_max = 20;
        charas.set(toText(int64_t{member.u_id}), CharaLib::dicSetData(member));
    }
    CharaLib::writeData(charas);
    PartyLib::writePartyData({{"1", writeRecord(party)}});
}

inline void giveParty()
{
    giveParty({{{.chara_id = 1}, {.chara_id = 10}, {.chara_id = 13}, {.chara_id = 25, .motion_id = 3}}});
}

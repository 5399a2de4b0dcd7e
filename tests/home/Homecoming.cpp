#include "home/Homecoming.h"

#include <filesystem>

#include "core/StillScene.h"
#include "engine/Files.h"
#include "records/PartyLib.h"

Homecoming::Homecoming(Draws draws) : Visit(draws)
{
    for (const std::string folder : {"img", "motion"}) {
        std::string onPhone = Files::writableFolder() + folder;
        std::filesystem::remove_all(onPhone);
        std::filesystem::create_directory_symlink(TESMIR_ASSETS "/Server/" + folder, onPhone);
    }
    setParty({{{.chara_id = 1}, {.chara_id = 10}, {.chara_id = 13}, {.chara_id = 25, .motion_id = 3}}});
}

void Homecoming::setParty(std::array<_CharaData, 4> members)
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

void Homecoming::comeHome()
{
    Director::get().replace(routes().home());
    Director::get().applyChanges();
}

void Homecoming::comeHome(const _UserBattleIncentive& reward)
{
    Director::get().replace(routes().homeAfterLogin(reward));
    Director::get().applyChanges();
}

Routes::Screen Homecoming::place(const std::string& name)
{
    return [this, name] {
        opened += name + " ";
        return Scene::with(make<Layer>());
    };
}

Routes::Overlay Homecoming::overlay(const std::string& name, bool ShareLib::*flag)
{
    return [this, name, flag](Layer& home) {
        if (flag) share().*flag = false;
        opened += name + " ";
        return StillScene::over(home, make<Layer>());
    };
}

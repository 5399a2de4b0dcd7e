/*
 * Supplies the tutorial's battle from files of the app. Paths tells where its pictures and voices
 * lie; readData() builds the record from five tables and sets by hand what they don't give: the
 * stage, the story, the mark of a lesson and the weapons' hp.
 */
#include "tutorial/battle/TutorialBattleLib.h"

#include "engine/data/Fill.h"
#include "tutorial/TutorialLib.h"

// Where "%s" is filled in for %s, it stays in the path for a later name: character 7 gives
// Tutorial/Battle/Chara/7/%s.png.
const BattlePaths TutorialBattleLib::Paths{
    {[](uint32_t chara_id) { return fill("Tutorial/Battle/Chara/%d/%s.png", chara_id, "%s"); },
     [](uint32_t weapon_id) { return fill("Tutorial/Weapon/%d/all.png", weapon_id); },
     [](int32_t effect) { return fill("Tutorial/Battle/Effect/%d/%s.png", effect, "%s"); }},
    [](int32_t voice_id, const std::string& name) {
        return fill("Voice/Tutorial/%d/%s.wav", voice_id, name);
    },
    [](uint32_t img_id, int8_t) { return fill("Tutorial/Battle/Enemy/%d/%s.png", img_id, "%s"); },
    [](uint32_t chara_id) { return fill("Tutorial/Battle/Chara/%d/bustup.png", chara_id); },
    [](uint32_t act_skill_id) { return fill("Tutorial/Battle/Skill/%d.png", act_skill_id); }};

BattleData TutorialBattleLib::readData()
{
    auto data = readRecord<BattleData>({{"chara_data", TutorialLib::readData("CharaData")},
                                        {"weapon_data", TutorialLib::readData("WeaponData")},
                                        {"act_skill_data", TutorialLib::readData("ActSkillData")},
                                        {"weapon_skill_data", TutorialLib::readData("WeaponSkillData")},
                                        {"enemy_data", TutorialLib::readData("EnemyData")}});
    // All music is that of bosses.
    data.stage = {.bg_id = 101, .normal_bgm = 1, .boss_bgm = 2, .revival_max = 0};
    data.stories = {TutorialLib::readAdvData(1)};
    data.isLesson = true;
    // Here a weapon only makes its blows stronger.
    for (_BattleWeaponData& weapon : data.weapons) weapon.hp = 0;
    // Stays behind the changes above, so that it works on the stage, the story and the weapons as
    // they will be used.
    data.complete();
    return data;
}

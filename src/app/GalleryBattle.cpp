/*
 * Sets up a small battle scene in the gallery and ten buttons that each play one kind of event on
 * it. The Yard builds its members, effects and signs once in the constructor and keeps plain
 * pointers to them; the buttons' methods then just start them. Most methods pick their variant
 * from the shared counter m_turn, so what a button shows also depends on how often the others were
 * pressed. Nothing here follows the rules of a real battle: the numbers are made up to bring out
 * the different looks.
 */
#include "app/GalleryDownload.h"
#include "app/GalleryPages.h"
#include "battle/rush/BattleRushFrameLib.h"
#include "battle/stage/BattleActCutin.h"
#include "battle/stage/BattleActCutinLib.h"
#include "battle/stage/BattleCharaLib.h"
#include "battle/stage/BattleDirectionLib.h"
#include "battle/stage/BattleEnemyDamageLib.h"
#include "battle/stage/BattleFieldEffectLib.h"
#include "battle/stage/BattleHeaderLib.h"
#include "battle/stage/BattleItemLib.h"
#include "battle/stage/BattleTimeLib.h"
#include "battle/stage/BattleTreasureLib.h"
#include "battle/stage/BattleWaveLib.h"
#include "core/StillScene.h"
#include "engine/Random.h"

namespace {

// Where the sack stands, and with it the effects, blows and damage numbers aimed at it.
constexpr Point Target{246, 330};

// Three members and a sack of sand, and whatever may happen to them.
class Yard final : public Layer {
public:
    explicit Yard(Gallery& gallery)
    {
        const Size window = contentSize();
        // The callbacks hold the gallery by reference. That works because the yard sits on a page
        // of that same gallery and goes when the page does.
        auto* header = addChild(BattleHeaderLib::create(
            {1, 2, 3}, [&gallery] { gallery.say("暫停"); },
            [&gallery](bool isFast) { gallery.say(isFast ? "快" : "慢"); }));
        header->setPosition(window.width / 2, window.height - 100);
        addChild(BattleWaveLib::create(1, 3))->setPosition(30, window.height - 128);
        addChild(BattleTimeLib::create(5400))->setPosition(252, window.height - 128);
        m_rush = addChild(BattleRushFrameLib::create(1, m_gauge, 200, [&gallery] { gallery.say("大暴走"); }));
        m_rush->setPosition(window.width / 2, 62);

        // The members stand at heights of 328, 262 and 196. The middle one takes the back
        // position, so both rows can be seen.
        for (int i = 0; i < 3; ++i) {
            const int chara = GalleryDownload::Charas[i];
            m_data.push_back({.chara_id = static_cast<uint32_t>(chara),
                              .attr_id = static_cast<int8_t>(i + 1),
                              .hp = 1234,
                              .hp_max = 1234,
                              .act_skill_id = static_cast<uint32_t>(i + 1),
                              .motion_id = 1,
                              .voice_id = 1});
            auto* one = addChild(BattleCharaLib::create(
                m_data.back(), {.weapon_id = static_cast<uint32_t>(i + 1), .effect = i + 1},
                {.type = i + 1, .use_point = 20}, {{.ability_id = 1}}));
            one->setPosition(i % 2 ? one->getBackPosX() : one->getForwardPosX(),
                             328 - 66 * static_cast<float>(i));
            one->abilityLabelOn();
            // The kinds count from 1, so the loop includes the size itself and switches on each
            // passive icon.
            for (int kind = 1; kind <= std::ssize(BattleCharaLib::PassiveIcons); ++kind)
                one->updatePasSkillIcon(kind);
            if (i % 2) one->setBack();
            m_members.push_back(one);
        }
        // Takes the fifth entry of Charas, as the first three are the members.
        auto sack = Sprite::create(CharaLib::getBustUpFullPath(GalleryDownload::Charas[4]));
        sack->setScale(0.4f);
        sack->setPosition(Target);
        addChild(std::move(sack));
        m_effect = addChild(BattleCharaActSkillLib::create());
        m_damage = addChild(BattleEnemyDamageLib::create());
        m_chest = addChild(BattleTreasureLib::create());
        m_item = addChild(BattleItemTreasureLib::create());
        m_taken = addChild(BattleItemEffectLib::create());
        m_direction = addChild(BattleDirectionLib::create());
        m_effect->setPosition(Target);
        m_damage->setPosition(Target);
        m_direction->setPosition(window.middle());
        // Kind 1 lands at index 0 and kind 4 at index 3, which is how strike finds them.
        for (int kind = 1; kind <= 4; ++kind) {
            m_blows.push_back(addChild(BattleEffectLib::create(BattleEffectLib::weapon(kind))));
            m_blows.back()->setPosition(Target);
        }
    }

    // Four turns go round over three members, so the fourth blow comes from the first member
    // again, and each member gets to use different blows as the presses go on.
    void strike()
    {
        const int turn = m_turn++ % 4;
        BattleCharaLib* one = m_members[turn % 3];
        // The attack pose hands back to the waiting pose when it is over; without the second call
        // the member would not be told to wait again.
        one->act(Pose::Attack, [one] { one->act(Pose::Wait); });
        m_blows[turn]->start();
        m_damage->start(Random::below(9000) + 100, static_cast<BattleLib::DamageType>(turn), turn == 3);
        // The gauge starts at 60 and grows by 20 a strike, so the seventh strike from the start
        // brings it to 200, the amount the frame was created with. It is not lowered again here.
        m_rush->update(m_gauge += 20);
    }
    // Takes 290 from each member and refills instead of letting one fall: 1234, 944, 654, 364, 74
    // and then 1234 again. The life never reaches 0, since 290 is only taken from more than 300.
    // The damage number also shows 290 on the refill.
    void suffer()
    {
        for (size_t i = 0; i < m_members.size(); ++i) {
            BattleCharaLib* one = m_members[i];
            _BattleCharaData& data = m_data[i];
            data.hp = data.hp > 300 ? data.hp - 290 : 1234;
            one->updateLife(data.hp, data.hp_max);
            one->startAttack(0, i == 0);
            one->startDamageNum(0, 290);
            one->act(Pose::Hurt, [one] { one->act(Pose::Wait); });
        }
    }
    // Plays the healing alone. The hp in m_data stay as they are, so the next suffer goes on from
    // the value before.
    void heal()
    {
        for (BattleCharaLib* one : m_members) {
            one->startHealNum(456, true);
            one->startActSkillAnim(3, 0);
        }
    }
    void skill()
    {
        const int turn = m_turn++ % 6;
        // Turns 0 to 3 show effect 1 with four different second values; turns 4 and 5 show effects
        // 5 and 6.
        m_effect->start(turn < 4 ? 1 : turn + 1, static_cast<int8_t>(turn));
    }
    void strengthen()
    {
        for (BattleCharaLib* one : m_members) {
            one->startPasSkillAnim(1, 2);
            one->setSkillReady(true);
            one->updateSkillGauge(20, 20);
        }
    }
    // Gives each member something different, so that the states can be compared side by side.
    void afflict()
    {
        m_members[0]->setAbnormalState(define().DEF_ENEMY_SKILL_KIND_PARALYSIS);
        m_members[1]->setAbnormalState(define().DEF_ENEMY_SKILL_KIND_POISON);
        m_members[2]->updateProtections({{8, 100}, {9, 100}});
        m_members[2]->startBackNg();
    }
    // The counter moves on in the first line, so the others already see the next value: from 0,
    // the chest starts with 1 and the taken item with 2 and 2.
    void find()
    {
        m_chest->start(Target, 1 + m_turn++ % 4);
        m_item->start({72, 300}, 1);
        m_taken->start({130, 200}, 1 + m_turn % 2, 1 + m_turn % 4, false, [] {});
    }
    // Three presses out of four push the full cut-in as a scene of its own; the fourth adds the
    // small animation to the yard. From a count of 3, the member is the first and the cut-in is
    // the small one.
    void cutIn()
    {
        constexpr int Small = 98;
        // Takes away the small one from an earlier press, so that they do not pile up. The number
        // 98 is how it is found again.
        removeChild(Small);
        const _BattleCharaData& member = m_data[static_cast<size_t>(m_turn % 3)];
        if (m_turn++ % 4 < 3)
            return StillScene::push<BattleActCutin>(*this, member, _BattleActSkillData{.type = 1});
        auto* cutin = addChild(SkillLib::makeActCutinAnim(member.chara_id, member.act_skill_id, Small));
        cutin->setPosition(contentSize().middle());
        cutin->play("start");
    }
    void announce()
    {
        constexpr const char* Signs[] = {BattleDirectionLib::NextBattle, BattleDirectionLib::BossStart,
                                         BattleDirectionLib::StageClear};
        // Set on each press, whichever of the three signs comes next, and before the sign starts.
        m_direction->replaceWave(2, 12);
        m_direction->start(Signs[m_turn++ % 3]);
    }
    void rule()
    {
        constexpr int Banner = 99;
        removeChild(Banner);
        std::vector<FieldEffectViewData> rules{{"炎屬性的攻擊力變成兩倍", false}, {"不能回復體力", true}, {}};
        // Keeps the first one, two or three rules in turn. The third is left empty, so the frame
        // is also shown with a rule that has no text.
        rules.resize(static_cast<size_t>(1 + m_turn++ % 3));
        addChild(BattleFieldEffect::makeActiveEfffectFrame(rules), 1, Banner)
            ->setPosition(contentSize().middle());
    }

private:
    // Shared by strike, skill, find, cutIn, announce and rule. Each takes its own remainder of it,
    // so it can simply keep counting.
    int m_turn = 0;
    int m_gauge = 60;
    // Runs in step with m_members: the same index means the same member in both.
    std::vector<_BattleCharaData> m_data;
    // These and the pointers below belong to the yard as its children, and are valid as long as it
    // keeps them. The constructor sets them all before a button can reach them.
    std::vector<BattleCharaLib*> m_members;
    std::vector<BattleEffectLib*> m_blows;
    BattleRushFrameLib* m_rush;
    BattleCharaActSkillLib* m_effect;
    BattleEnemyDamageLib* m_damage;
    BattleTreasureLib* m_chest;
    BattleItemTreasureLib* m_item;
    BattleItemEffectLib* m_taken;
    BattleDirectionLib* m_direction;
};

}  // namespace

void GalleryPages::battle(Node& page, Gallery& gallery)
{
    auto* yard = page.addChild(make<Yard>(gallery));
    // Pointers to methods let one loop make all the buttons; bind ties each to this yard.
    constexpr std::pair<const char*, void (Yard::*)()> Buttons[] = {
        {"攻擊", &Yard::strike},     {"受傷", &Yard::suffer},  {"回復", &Yard::heal}, {"技能", &Yard::skill},
        {"強化", &Yard::strengthen}, {"異常", &Yard::afflict}, {"寶物", &Yard::find}, {"切入", &Yard::cutIn},
        {"標題", &Yard::announce},   {"地形", &Yard::rule}};
    int index = 0;
    for (const auto& [caption, deed] : Buttons) {
        // Five to a row, 63 apart, with the second row 36 lower: index 7 lands at x 160 and y 100.
        // More than ten would start a third row at 64.
        addButton(page, caption,
                  {34 + 63 * static_cast<float>(index % 5), 136 - 36 * static_cast<float>(index / 5)},
                  bind(yard, deed), 58);
        ++index;
    }
}

/*
 * Chooses touches for a battle by looking at its field. In the step Fight, play asks wish about
 * one member after another, at every fifteenth frame, and passes on the first gesture that is not
 * None. Nothing but the frame count is remembered between calls, so each choice rests on the field
 * as it stands.
 */
#pragma once

#include "battle/Puppets.h"

// A player who knows how to fight: the wounded rest in the back row, whoever is marked steps aside, what lies
// there is taken, and skills are used when they help. A hand does one thing at a time.
class Bot {
public:
    void play(Battle& battle)
    {
        constexpr int FramesBetweenTouches = 15;
        // The count grows only during Fight, because the first condition cuts off the second.
        if (battle.step() != Battle::Step::Fight || ++m_frames % FramesBetweenTouches) return;
        const BattleField& field = battle.field();
        const int count = field.partySize();
        for (int k = 0; k < count; ++k) {
            // The first member asked moves on by one each time, so nobody is served before the
            // others for good: with five members, frame 15 begins with 1 and frame 75 with 0.
            const int i = (m_frames / FramesBetweenTouches + k) % count;
            const Gesture gesture = wish(field, i);
            if (gesture != Gesture::None) return battle.touch(i, gesture);
        }
    }

private:
    static float life(const _BattleCharaData& member)
    {
        return static_cast<float>(std::max(0, member.hp)) / static_cast<float>(member.hp_max);
    }

    static bool isMarked(const BattleField& field, int i, bool inFront)
    {
        return std::ranges::any_of(field.enemies(), [&](const _BattleEnemyData& enemy) {
            // Ids of 0 or less mean no range; max keeps a negative one from turning into a huge
            // unsigned key. Each member has two bits, back then front: for member 1 these are 2
            // and 3.
            const auto range = field.data.ranges.find(static_cast<uint32_t>(std::max(0, enemy.range_use_id)));
            return BattleField::isFighting(enemy) && enemy.range_use_id > 0 &&
                   range != field.data.ranges.end() && range->second.range_bin >> (2 * i + inFront) & 1;
        });
    }

    static bool helps(const BattleField& field, int i)
    {
        constexpr int Heal = 3, HealFirst = 8;
        const int32_t type = field.data.actSkills[i].type;
        // Types 3, 8 and 9 heal, so they wait until somebody alive is below half.
        if (type != Heal && type < HealFirst) return true;
        return std::ranges::any_of(field.data.members,
                                   [](const auto& member) { return member.hp > 0 && life(member) < 0.5f; });
    }

    static Gesture wish(const BattleField& field, int i)
    {
        const _BattleCharaData& member = field.data.members[i];
        if (member.hp <= 0 || field.isParalysed(i)) return Gesture::None;
        if (field.isSkillReady(i) && helps(field, i)) return Gesture::DoubleTap;

        const bool inFront = BattleLib::checkForward(member);
        const bool isMarkedHere = isMarked(field, i, inFront), isMarkedThere = isMarked(field, i, !inFront);
        const _BattleItemData& item = field.progress.item;
        const bool isItemBehind = item.visible_flg && !item.get_flg && item.chara_idx == i;
        if (inFront) {
            // The last one in the front stays, and nobody steps into a marked place.
            if (BattleLib::getForwardCnt(field.data.members) < 2 || isMarkedThere) return Gesture::None;
            return isMarkedHere || isItemBehind || life(member) < 0.35f ? Gesture::FlickBack : Gesture::None;
        }
        // Going back below 0.35 and returning above 0.8 prevents constant changes: at 0.5 a member
        // stays where it is.
        return !isMarkedThere && (isMarkedHere || life(member) > 0.8f) ? Gesture::FlickForward
                                                                       : Gesture::None;
    }

    int m_frames = 0;
};

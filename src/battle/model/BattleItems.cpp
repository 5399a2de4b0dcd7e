/*
 * Looks after the single item that can lie on the field, from the blow that drops it to its
 * effect. Its whole state is in progress.item: visible_flg says that there is one and get_flg that
 * it has been taken. An item lying there grows old and vanishes, while a taken one waits for use,
 * which empties the place for the next.
 */
#include "battle/model/BattleItems.h"

#include "core/DefineLib.h"

void BattleItems::drop(int member)
{
    const auto& data = m_field.data;
    _BattleItemData& item = m_field.progress.item;
    // Nothing new drops while an item lies there or is on its way to its member.
    if (item.visible_flg || data.itemDropRates.empty() || data.itemRates.empty()) return;
    const int drop = BattleLib::getItemDropRateIdx(data.itemDropRates);
    if (drop < 0 || drop >= std::ssize(data.itemRates)) return;
    _BattleItemData dropped{.visible_flg = true, .drop_idx = drop, .chara_idx = member};
    if (data.itemDropRates[drop].kind == define().DEF_BATTLE_ITEM_DROP_KIND_GAMBLING)
        dropped.minus_kind = BattleLib::getItemMiunsKind();
    // A bad item is known by its minus_kind alone and needs no draw. A negative index means that
    // nothing drops, and the place stays empty.
    dropped.item_idx = dropped.minus_kind > 0 ? 0 : BattleLib::getItemRateIdx(data.itemRates[drop]);
    if (dropped.item_idx >= 0) item = dropped;
}

void BattleItems::age()
{
    _BattleItemData& item = m_field.progress.item;
    // A taken item no longer ages, or it could vanish before use. The count has to exceed the
    // limit: with 100 it is gone in the 101st frame.
    if (item.visible_flg && !item.get_flg && ++item.view_cnt > define().DEF_BATTLE_ITEM_VIEW_FRAME) item = {};
}

bool BattleItems::liesBehind(int member) const
{
    const _BattleItemData& item = m_field.progress.item;
    return item.visible_flg && !item.get_flg && item.chara_idx == member;
}

void BattleItems::take(int member)
{
    if (!liesBehind(member)) return;
    m_field.progress.item.get_flg = true;
    m_field.view.takeItem();
}

void BattleItems::use()
{
    // Emptied before any test, so that the effect comes only once and an item without use is gone
    // too.
    const _BattleItemData item = std::exchange(m_field.progress.item, {});
    const int member = item.chara_idx;
    // One who has fallen meanwhile has no use for it, but for what goes to the rush.
    if (!item.visible_flg || !item.get_flg || member < 0 || member >= m_field.partySize()) return;
    // Has to come before the lookup, because the item_idx of a bad item is 0 and would pass for
    // the first entry.
    if (item.minus_kind > 0) return harm(member, item.minus_kind);
    const auto& items = m_field.data.itemRates[item.drop_idx];
    if (item.item_idx < std::ssize(items)) help(member, items[item.item_idx]);
}

void BattleItems::harm(int i, int32_t kind)
{
    const _Define& d = define();
    const _BattleCharaData& member = m_field.data.members[i];
    if (member.hp <= 0) return;
    if (kind == d.DEF_BATTLE_ITEM_MINUS_KIND_HP) {
        m_field.wound(i, BattleLib::getItemNum(member.hp_max, d.DEF_BATTLE_ITEM_MINUS_HP));
        // member is a reference, so this sees the hit points that wound has left.
        if (member.hp > 0 && !m_field.isParalysed(i)) {
            m_field.data.members[i].motion_flg = Hurting;
            m_field.view.memberDoes(i, Pose::Hurt);
        }
    } else if (kind == d.DEF_BATTLE_ITEM_MINUS_KIND_SKILL) {
        m_field.addGauge(
            i, -BattleLib::getItemNum(m_field.data.actSkills[i].use_point, d.DEF_BATTLE_ITEM_MINUS_SKILL));
    } else if (kind == d.DEF_BATTLE_ITEM_MINUS_KIND_AT) {
        changeAttack(i, d.DEF_BATTLE_ITEM_MINUS_AT_VAL, d.DEF_BATTLE_ITEM_MINUS_AT_FRAME);
    } else {
        const auto skill = m_field.data.enemySkills.find(d.DEF_BATTLE_ITEM_MINUS_PLS_ID);
        // The record has to be a paralysis; with any other kind nothing happens.
        if (skill != m_field.data.enemySkills.end() && skill->second.kind == d.DEF_ENEMY_SKILL_KIND_PARALYSIS)
            m_field.afflict(i, skill->first);
    }
}

void BattleItems::help(int i, const _BattleItemRateData& item)
{
    const _Define& d = define();
    const _BattleCharaData& member = m_field.data.members[i];
    int32_t& rush = m_field.progress.rushGauge;
    if (item.kind == d.DEF_BATTLE_ITEM_KIND_RUSH) {
        if (!m_field.isRushSealed()) rush = BattleLib::getRushNum(rush, item.num);
    } else if (member.hp <= 0) {
        return;
    } else if (item.kind == d.DEF_BATTLE_ITEM_KIND_HP) {
        m_field.heal(i, BattleLib::getItemNum(member.hp_max, item.num), true);
    } else if (item.kind == d.DEF_BATTLE_ITEM_KIND_SKILL) {
        m_field.addGauge(i, BattleLib::getItemNum(m_field.data.actSkills[i].use_point, item.num));
    } else if (item.kind == d.DEF_BATTLE_ITEM_KIND_AT) {
        changeAttack(i, d.DEF_BATTLE_ITEM_PLUS_AT_VAL, item.num);
    }
}

void BattleItems::changeAttack(int i, int32_t percent, int32_t frames)
{
    constexpr int AttackUp = 4, AttackDown = 5;
    _BattleCharaData& member = m_field.data.members[i];
    // The queues hold what strengthen in BattleSkills has added. An item replaces those changes
    // instead of adding to them, just as an AttackUp skill clears the item's change.
    for (auto& queue : member.at_up_turn) queue.clear();
    member.at_up_down_num = percent;
    member.at_up_down_frame_cnt = frames;
    // 100 and more is shown as a stronger attack, 99 and less as a weaker one.
    m_field.view.memberEffect(i, percent > 99 ? AttackUp : AttackDown);
}

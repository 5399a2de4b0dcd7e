#include "server/Player.h"

#include <algorithm>

#include "server/Realm.h"

namespace server {

Player::Player(Realm& realm, Dictionary file)
    : PlayerData(readRecord<PlayerData>(file)), realm(realm), m_file(std::move(file))
{
}

Dictionary Player::write() const
{
    Dictionary file = writeRecord<PlayerData>(*this);
    for (const auto& [name, value] : m_file) {
        if (file.has(name)) continue;
        const auto place = m_states.find(name);
        file.set(name, place == m_states.end() ? value : place->second.write(place->second.state));
    }
    // A state that was only looked at leaves no trace.
    for (const auto& [name, opened] : m_states)
        if (!m_file.has(name))
            if (Value value = opened.write(opened.state); !(value == opened.before)) file.set(name, value);
    return file;
}

void Player::addExp(int32_t exp)
{
    status.exp = std::min(status.exp + exp, realm.define().DEF_MAX_EXP);
    const auto level = [this](int lv) { return realm.world.record("levels", lv); };
    while (level(status.lv + 1).exists() && status.exp >= level(status.lv + 1).number("exp")) ++status.lv;
    status.now_lv_exp = int32_t(level(status.lv).number("exp"));
    status.next_exp = int32_t(level(status.lv + 1).number("exp"));
    status.act_max = int16_t(level(status.lv).number("act_max"));
    status.friend_max = int8_t(level(status.lv).number("friend_max"));
    status.explore_max = int8_t(level(status.lv).number("explore_max"));
}

void Player::recoverAct()
{
    const int64_t seconds = std::max<int>(1, realm.define().DEF_USER_ACT_RECOVERY_TIME);
    const int64_t now = realm.now();
    // The machine's clock may have been set back.
    status.rcvr_time = std::min(status.rcvr_time, now);
    const int64_t points = (now - status.rcvr_time) / seconds;
    const bool isFull = status.act + points >= status.act_max;
    if (status.act < status.act_max) status.act = int16_t(isFull ? status.act_max : status.act + points);
    status.rcvr_time = isFull ? now : status.rcvr_time + points * seconds;
}

void Player::addGift(const _NamedRewardData& thing, std::string title, std::string message)
{
    ++last_gift;
    gifts[last_gift] = {.u_id = last_gift,
                        .pri_id = thing.pri_id,
                        .kind = thing.kind,
                        .lv = 1,
                        .num = thing.num,
                        .title = std::move(title),
                        .msg = std::move(message),
                        .make_date = realm.now(),
                        .attr_id = thing.attr_id,
                        .tribe_id = thing.tribe_id,
                        .rare_id = thing.rare_id};
}

uint32_t Player::addChara(uint32_t chara_id)
{
    charas[++last_uid] = {.chara_id = chara_id};
    return last_uid;
}

uint32_t Player::addWeapon(uint32_t weapon_id)
{
    const Dictionary& weapon = realm.world.record("weapons", weapon_id);
    const Dictionary& skill = realm.world.record("weapon_skills", weapon.number("weapon_skill_id"));
    const auto between = [&](const char* least, const char* most) {
        const auto low = int32_t(skill.number(least));
        return low + realm.chance(int32_t(skill.number(most)) - low + 1);
    };
    weapons[++last_uid] = {weapon_id, between("min_rate", "max_rate"), between("min_value", "max_value")};
    return last_uid;
}

}  // namespace server

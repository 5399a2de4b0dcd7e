/*
 * Shows the enemies during a rush and keeps count of their life points apart from the battle's.
 * placeEnemies() comes first and makes one Foe for each enemy in the same order, so one index
 * serves both m_foes and the borrowed enemies. A blow goes from strike() through later() to hit(),
 * which lowers the Foe's points only; settle() writes them to the battle's enemies at the end.
 */
#include "battle/rush/BattleRushFight.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/Random.h"

namespace {

// Enemies stand just behind the character's body at 5, while blows and numbers come in front of
// what flies at 10.
constexpr int EnemyZ = 4, BlowZ = 11, NumberZ = 12;

}  // namespace

BattleRushFight::BattleRushFight(const Loan& loan) : m_loan(loan)
{
    setContentSize(Director::get().winSize());
}

void BattleRushFight::placeEnemies(float line, std::optional<Blow> blow, float beside)
{
    m_line = line;
    for (const _BattleEnemyData& enemy : m_loan.enemies) {
        const auto sections = m_loan.motions.find(static_cast<uint32_t>(enemy.motion_id));
        auto* node = addChild(
            BattleEnemyLib::create(
                enemy.motion_id, {},
                sections == m_loan.motions.end() ? _BattleMotionFrameData() : sections->second, m_loan.paths),
            EnemyZ);
        // The first enemy's size sets the column and the spacing for all, and placeOf() below
        // needs them.
        if (m_foes.empty()) {
            m_half = node->width() / 2;
            m_x = width() - m_half - 4;
            m_step = node->height() / 2 + 38 * Base::getRatio().height;
        }
        // The new Foe is added last, so the size of m_foes is still the index of this enemy. Only
        // the node is shifted by beside; blow and numbers wait at the place it is to slide to.
        const Point place = placeOf(m_foes.size(), *node);
        node->setPosition(place + Point{beside, 0});

        Foe foe{.node = node, .blow = nullptr, .numbers = {}, .hp = enemy.hp};
        if (blow) {
            foe.blow = addChild(BattleEffectLib::create(blow->kind), BlowZ);
            foe.blow->setPosition(place);
            m_looks = blow->looks;
        }
        // Above, at the right, below and at the left, so that all can be read.
        constexpr Point Around[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
        for (size_t k = 0; k < foe.numbers.size(); ++k) {
            foe.numbers[k] = addChild(BattleEnemyDamageLib::create(), NumberZ);
            foe.numbers[k]->setPosition(
                place + Point{Around[k].x * node->width() / 4, Around[k].y * node->height() / 4});
        }
        m_foes.push_back(foe);
    }
}

Point BattleRushFight::placeOf(size_t enemy, const BattleEnemyLib& node) const
{
    // Enemies of another type than normal bring their own place.
    if (m_loan.enemies[enemy].type != define().DEF_ENEMY_TYPE_NORMAL) return node.getBigPosition();
    const auto last = static_cast<float>(m_loan.enemies.size() - 1);
    // Spreads the column evenly around m_line: three enemies with a step of 100 around 200 stand
    // at 300, 200 and 100. A single one stands on the line, which also avoids a division by zero.
    return {m_x, m_line + (last > 0 ? m_step * (1 - 2 * static_cast<float>(enemy) / last) : 0)};
}

void BattleRushFight::showEnemies()
{
    for (size_t i = 0; i < m_foes.size(); ++i) {
        if (!lives(i)) continue;
        m_foes[i].node->nextEnemy(m_loan.enemies[i]);
        m_foes[i].node->setVisible(true);
        m_foes[i].node->act(Pose::Wait);
    }
}

void BattleRushFight::slideEnemies(float seconds, float way)
{
    for (const Foe& foe : m_foes) foe.node->run(Actions::moveBy(seconds, {way, 0}));
}

void BattleRushFight::later(float delay, std::function<void()> act)
{
    ++m_coming;
    run(Actions::sequence({Actions::delay(delay), Actions::call([this, act = std::move(act)](Node*) {
                               // Lowered before act runs, which may call later() again. With an
                               // empty act the call merely keeps the count up for a while.
                               --m_coming;
                               if (act) act();
                           })}));
}

void BattleRushFight::strike(float delay, int32_t damage, int most)
{
    later(delay, [=, this] {
        // Looked at when the blow lands, not when it is ordered. The limit counts places, so with
        // most = 2 and the first enemy fallen, only the second is hit.
        for (size_t i = 0; i < m_foes.size() && i < static_cast<size_t>(most); ++i)
            if (lives(i)) hit(i, damage);
    });
}

// Nobody is seen to fall before the end.
void BattleRushFight::hit(size_t enemy, int32_t damage)
{
    Foe& foe = m_foes[enemy];
    // With 30 points left, a blow of 50 keeps 0, but the life bar shows 1 until settle().
    foe.hp = std::max(0, foe.hp - damage);
    foe.node->updateLife(std::max(1, foe.hp), m_loan.enemies[enemy].hp_max);
    hurt(enemy);
    if (foe.blow) foe.blow->start(m_looks > 1 ? fill("effect%d", 1 + Random::below(m_looks)) : "start");
    foe.numbers[foe.next]->start(damage, BattleLib::DamageType::Strong);
    foe.next = (foe.next + 1) % foe.numbers.size();
}

void BattleRushFight::hurt(size_t enemy)
{
    BattleEnemyLib* node = m_foes[enemy].node;
    // The flag is read when the pose has ended, so a writhing enemy starts the pose over and
    // another goes back to waiting.
    node->act(Pose::Hurt, [=, this] { m_isWrithing ? hurt(enemy) : node->act(Pose::Wait); });
}

void BattleRushFight::writhe()
{
    m_isWrithing = true;
    for (size_t i = 0; i < m_foes.size(); ++i)
        if (lives(i)) hurt(i);
}

void BattleRushFight::restoreFirst()
{
    if (m_foes.empty()) return;
    _BattleEnemyData& enemy = m_loan.enemies.front();
    // Both counts are filled, or settle() would write the old one back.
    enemy.hp = m_foes.front().hp = enemy.hp_max;
    m_foes.front().node->updateLife(enemy.hp, enemy.hp_max);
}

void BattleRushFight::settle()
{
    calm();
    for (size_t i = 0; i < m_foes.size(); ++i) {
        if (!lives(i)) continue;
        const Foe& foe = m_foes[i];
        m_loan.enemies[i].hp = foe.hp;
        foe.node->updateLife(foe.hp, m_loan.enemies[i].hp_max);
        // Here those whose points ran out are at last seen to fall.
        foe.node->act(foe.hp > 0 ? Pose::Wait : Pose::Fallen);
    }
}

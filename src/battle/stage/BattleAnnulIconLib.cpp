/*
 * Blinks one icon at a time for the protections that are still running. update() can be told the
 * same state repeatedly: an unchanged list returns early, a longer one restarts from its first
 * icon, an empty one stops the ticking, and other changes wait for tick() to come round.
 */
#include "battle/stage/BattleAnnulIconLib.h"

namespace {

constexpr std::pair<int32_t, const char*> Files[] = {
    {8, "Battle/Skill/ActAnnulIcon/Paralysis.png"},
    {9, "Battle/Skill/ActAnnulIcon/Poison.png"},
};

}  // namespace

BattleAnnulIconLib::BattleAnnulIconLib()
{
    setTexture(Files[0].second);
    setVisible(false);
}

void BattleAnnulIconLib::update(const std::map<int32_t, int32_t>& protections)
{
    std::vector<const char*> files;
    for (const auto& [type, file] : Files)
        if (const auto found = protections.find(type); found != protections.end() && found->second > 0)
            files.push_back(file);
    if (files == m_files) return;
    const bool isNew = files.size() > m_files.size();
    m_files = std::move(files);
    if (m_files.empty()) {
        setVisible(false);
        stop(&BattleAnnulIconLib::tick);
    } else if (isNew) {
        m_index = 0;
        m_frames = 0;
        setTexture(m_files[0]);
        setVisible(true);
        everyFrame(&BattleAnnulIconLib::tick);
    }
}

void BattleAnnulIconLib::tick()
{
    constexpr int Shown = 40, Hidden = 20;
    // The change falls on the 41st frame when shown and the 21st when hidden.
    if (++m_frames <= (isVisible() ? Shown : Hidden)) return;
    m_frames = 0;
    setVisible(!isVisible());
    // The remainder also brings the index back into range after the list has shrunk.
    if (isVisible()) setTexture(m_files[++m_index %= m_files.size()]);
}

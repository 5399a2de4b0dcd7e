#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/data/Dictionary.h"

// By what a record is known when it has been chosen from a list.
template <class Record>
uint32_t idOf(const Record& record)
{
    if constexpr (requires { record.chara.u_id; })
        return record.chara.u_id;
    else if constexpr (requires { record.u_id; })
        return static_cast<uint32_t>(record.u_id);
    else if constexpr (requires { record.material_id; })
        return static_cast<uint32_t>(record.material_id);
    else
        static_assert(sizeof(Record) == 0, "idOf does not know yet which member tells these records apart");
}

// What the player has chosen from a list, in the order of choosing. Only ids are kept: a choice stays when a
// filter hides it, and the files tell how it stands now.
class Selection {
public:
    static constexpr int None = -1;

    struct Kind {
        int most = 1;
        // The mark that the first choice carries; those after it count on.
        int firstMark = 1;
        // With all places taken a new choice takes that of the last one, instead of being refused.
        bool replaces = false;
    };
    explicit Selection(Kind kind) : m_kind(kind) {}

    const std::vector<uint32_t>& ids() const { return m_ids; }
    int count() const { return static_cast<int>(m_ids.size()); }
    bool isEmpty() const { return m_ids.empty(); }
    // Whether nothing more can be chosen.
    bool isFull() const { return !m_kind.replaces && count() >= m_kind.most; }
    // From 0 on, or None.
    int placeOf(uint32_t id) const
    {
        auto found = std::find(m_ids.begin(), m_ids.end(), id);
        return found == m_ids.end() ? None : static_cast<int>(found - m_ids.begin());
    }
    bool has(uint32_t id) const { return placeOf(id) != None; }
    int markOf(uint32_t id) const { return has(id) ? m_kind.firstMark + placeOf(id) : None; }

    // As requests carry it: "chara_uid1" and on, with 0 for each place that is left. The first choices may be
    // left out.
    Dictionary keys(const std::string& name, int first = 0) const
    {
        Dictionary keys;
        for (int place = first; place < m_kind.most; ++place)
            keys.set(name + toText(int64_t{place} + 1 - first),
                     place < count() ? m_ids[static_cast<size_t>(place)] : 0);
        return keys;
    }

    bool add(uint32_t id)
    {
        if (has(id) || isFull()) return false;
        if (count() >= m_kind.most) m_ids.pop_back();
        m_ids.push_back(id);
        return true;
    }
    // Those after it move up.
    bool remove(uint32_t id)
    {
        return removeIf([id](uint32_t other) { return other == id; });
    }
    template <class Condition>
    bool removeIf(Condition condition)
    {
        return std::erase_if(m_ids, condition) > 0;
    }
    bool removeLast() { return !isEmpty() && remove(m_ids.back()); }
    void clear() { m_ids.clear(); }

private:
    Kind m_kind;
    std::vector<uint32_t> m_ids;
};

#pragma once

#include <functional>

#include "engine/nodes/Menu.h"
#include "ui/lists/DrumrollLib.h"

// The small button that names how a list is filtered and sorted. A tap opens the drums, and when they have
// closed the list is told to show what was chosen. Its centre is the layer's origin.
class WhereSortButtonLib final : public Layer {
public:
    static RefPtr<WhereSortButtonLib> create(SortList list, std::function<void()> changed)
    {
        return make<WhereSortButtonLib>(list, std::move(changed));
    }
    WhereSortButtonLib(SortList list, std::function<void()> changed);

    DrumrollLib::Filter where() const { return DrumrollLib::getWhere(m_list, m_rows.where); }
    int8_t sort() const { return DrumrollLib::getSort(m_list, m_rows.sort); }
    // Some screens show one list after another.
    void setList(SortList list);
    void setEnabled(bool enabled) { m_menu->setEnabled(enabled); }

private:
    void open();
    void update();

    SortList m_list;
    std::function<void()> m_changed;
    DrumrollLib::Rows m_rows;
    Menu* m_menu;
    // The texts on the button, built anew with each choice.
    Node* m_captions = nullptr;
};

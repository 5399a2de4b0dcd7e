#pragma once

#include "records/chara/DetailLib.h"
#include "ui/lists/ListScreen.h"

// Every character with the weapon it carries, each of which can be changed. One button equips all of them
// anew.
class CharaWeaponChangeScene final : public ListScreen {
public:
    CharaWeaponChangeScene();

private:
    RefPtr<Node> makeRow(const _DetailData& pair);
    void showChara(uint32_t u_id);
    void chooseCriterion();
    void askToEquipAll();
    void goBack() override;

    std::vector<_DetailData> m_pairs;
};

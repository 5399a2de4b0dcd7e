#pragma once

#include "records/things/WeaponLib.h"
#include "ui/lists/ListScreen.h"

class Popup;

// The weapons that the forge can make: how strong they are, or what they take.
class WeaponCreateScene final : public ListScreen {
public:
    WeaponCreateScene();

private:
    std::vector<_WeaponCreateData> collectRecipes();
    RefPtr<Node> makeRow(const _WeaponCreateData& recipe);
    void addStatus(Node& row, const _WeaponCreateData& recipe, float x);
    void addMaterials(Node& row, const _WeaponCreateData& recipe, float x);
    void askToCreate(const _WeaponCreateData& recipe);
    void goBack() override;
};

#pragma once

#include "ui/lists/ListScreen.h"

struct _MissionData;

// Lists of missions. A mission that has been achieved is paid for, any other is explained.
class MissionList : public ListScreen {
protected:
    // A category, or 0 for all whose reward waits.
    void addMissions(int8_t cate_id);

private:
    void press(const _MissionData& mission, int8_t cate_id);
};

// Those whose reward has not been collected.
class MissionScene final : public MissionList {
public:
    MissionScene();
};

// The categories, and how far the player is in all of them.
class MissionStateScene final : public ListScreen {
public:
    MissionStateScene();

private:
    void goBack() override;
};

// Every mission of a category.
class MissionCateScene final : public MissionList {
public:
    explicit MissionCateScene(int8_t cate_id);

private:
    void goBack() override;
};

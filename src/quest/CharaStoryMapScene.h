#pragma once

#include "quest/CharaStoryBoard.h"
#include "ui/Screen.h"

class ScrollView;

// The map of a character's story: the player walks from stage to stage, and a tap on the one underfoot tells
// what it asks and gives, and leads into its battle.
class CharaStoryMapScene final : public Screen {
public:
    // It comes anew each time, with what the player has cleared and collected on it.
    static RefPtr<Scene> load(uint32_t map_id, uint32_t story_id);
    CharaStoryMapScene(const CharaStoryMap& map, uint32_t story_id);

private:
    void addBoard();
    void addPoints();
    void addPointIcon(const std::string& icon, RefPtr<Node> frame);
    void addWords();
    void askStage(size_t chip);
    void refuseWay();
    void keepOffset();
    void goBack() override;

    CharaStoryMap m_map;
    uint32_t m_story;
    ScrollView* m_view;
    CharaStoryBoard* m_board;
    // Those that open beside their icons; one at a time.
    std::vector<Node*> m_pointFrames;
};

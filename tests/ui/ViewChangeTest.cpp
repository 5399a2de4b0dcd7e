/*
 * Checks that the button which switches what a list shows keeps its choice in a file. Each tap
 * moves on to the next choice, writes it and calls the list back; a list made later starts from
 * what was written. The steps build on each other, as each one reads what the last has left.
 */
#include "core/File.h"
#include "tests/Game.h"
#include "ui/lists/ViewChangeLib.h"

TEST(ViewChange, TheChoiceIsRememberedByAllListsOfItsKind)
{
    class List : public Layer {
    public:
        List()
        {
            view = addChild(ViewChangeLib::create(ViewChangeLib::Kind::CharList, [this] { ++changes; }));
            view->setPosition(160, 300);
        }
        ViewChangeLib* view;
        int changes = 0;
    };
    Game game;
    Director::get().replace(Scene::with(make<List>()));
    auto* list = game.until<List>("All/ViewChange/TotalAt.png");
    game.tap("All/ViewChange/TotalAt.png");
    EXPECT_TRUE(game.sees("All/ViewChange/TotalHp.png"));
    EXPECT_EQ(list->view->getIdx(), 2);
    EXPECT_EQ(list->changes, 1);
    EXPECT_EQ(make<List>()->view->getIdx(), 2);
    game.tap("All/ViewChange/TotalHp.png");
    // There are two choices here, so the tap after 2 leads back to 1.
    EXPECT_EQ(File::readDictionary("CharaListViewChange.plist").text("viewChangeFlg"), "1");
    File::writeDictionary("CharaListViewChange.plist", {{"viewChangeFlg", 7}});
    // 7 is no choice, and a list that reads it starts with the first.
    EXPECT_EQ(make<List>()->view->getIdx(), 1);
}

/*
 * Sets up the data that thumbnails are built from and turns a node into a string that tests can
 * compare. Definitions and folders are set in the constructor, before a test builds its first
 * thumbnail; the destructor then fails the test for each picture that wasn't found.
 */
#include "tests/ui/ThumTest.h"

#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/Missing.h"

namespace {

// Writes a node before its children, so the string follows the tree from the outside in. Nodes
// without a description add nothing.
void addPictures(const Node& node, std::string& all)
{
    std::string path = node.description();
    // The longer folder has to come before "All/". Otherwise "All/Thum/Frame/3.png" would end as
    // "Thum/Frame/3" instead of "Frame/3".
    for (std::string_view folder : {TESMIR_ASSETS "/Server/img/", "All/Thum/", "All/"})
        if (path.starts_with(folder)) path.erase(0, folder.size());
    if (path.ends_with(".png")) path.erase(path.size() - 4);
    // What the string already ends with isn't added again, so the digits of 15, drawn from one
    // picture, appear once. A text that equals the end of the one before it is dropped as well.
    if (!path.empty() && !all.ends_with(path)) all += (all.empty() ? "" : " ") + path;
    for (auto* child : node.drawnChildren()) addPictures(*child, all);
}

}  // namespace

ThumTest::ThumTest()
{
    Files::setAssetRoot(TESMIR_ASSETS "/Image");
    Files::setWritableFolder(TESMIR_ASSETS "/Server");
    DefineLib::setData({{"DEF_IMG_CHARA_THUM_PATH", "img/chara/%d_thum.png"},
                        {"DEF_IMG_WEAPON_THUM_PATH", "img/weapon/%d_thum.png"},
                        {"DEF_IMG_MATERIAL_PATH", "img/material/%d.png"},
                        {"DEF_IMG_ITEM_PATH", "img/item/%d.png"},
                        {"DEF_WEAPON_SPECIAL_FLG_ALCHEMY", 1},
                        {"DEF_REWARD_KIND_CHARA", 1},
                        {"DEF_REWARD_KIND_WEAPON", 2},
                        {"DEF_REWARD_KIND_MATERIAL", 3},
                        {"DEF_REWARD_KIND_ITEM", 4},
                        {"DEF_REWARD_KIND_GOLD", 5},
                        {"DEF_REWARD_KIND_LOMIX", 6},
                        {"DEF_REWARD_KIND_GLORY", 7},
                        {"DEF_REWARD_KIND_FATE", 8},
                        {"DEF_NAME_POINT_LOMIX", "鑽石"},
                        {"DEF_NAME_POINT_GLORY", "榮耀點數"},
                        {"DEF_NAME_POINT_FATE", "命運點數"}});
}

ThumTest::~ThumTest()
{
    // The fixture is destroyed while its test still counts as running, so a failure added here
    // belongs to that test.
    for (const std::string& what : Missing::all()) ADD_FAILURE() << "missing: " << what;
    Missing::forget();
}

std::string ThumTest::pictures(const Node& node)
{
    std::string all;
    addPictures(node, all);
    return all;
}

/*
 * Checks which menu entries a player's progress opens, and that lists of the picture book keep
 * their order and keys from a write to the next read. The menu is made from a status alone, while
 * the other tests need a Phone for their files.
 */
#include "records/home/PictureBookLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"

TEST(PictureBookLib, TheMainStoryOpensWithTheSecondStage)
{
    _UserStatus status;
    status.country_id = status.area_id = status.stage_id = 1;
    EXPECT_EQ(PictureBookLib::setMenu(status).size(), 3u);
    status.stage_id = 2;
    ASSERT_EQ(PictureBookLib::setMenu(status).size(), 4u);
    // The fourth entry goes in at index 1, not at the end, so the entries after it move down.
    EXPECT_EQ(PictureBookLib::setMenu(status)[1].kind, 2);
}

TEST(PictureBookLib, CharactersKeepTheirOrder)
{
    Phone phone;
    std::vector<_CharaData> charas(3);
    // The ids fall from 30 to 28, so a list sorted on the way would show.
    for (int index : {0, 1, 2}) charas[index].chara_id = 30 - index;
    EXPECT_TRUE(PictureBookLib::writeCharaList(charas));
    charas = PictureBookLib::readCharaList();
    ASSERT_EQ(charas.size(), 3u);
    EXPECT_EQ(charas[0].chara_id, 30u);
    EXPECT_EQ(charas[2].chara_id, 28u);
}

TEST(PictureBookLib, StoriesAreFoundByTheirKeys)
{
    Phone phone;
    // Neither keys nor values are sorted: 5, 0, 3 must come back just so, with the 0 kept.
    Dictionary stages{{"c", 5}, {"a", 0}, {"b", 3}};
    PictureBookLib::writeCharaStoryDetail(
        {{"40", Dictionary{{"img_id", 9}, {"stage_id", stages}}}, {"41", Dictionary()}});
    auto stories = PictureBookLib::readCharaStoryDetail();
    EXPECT_EQ(stories[40].img_id, 9);
    EXPECT_EQ(stories[40].stage_id, (std::vector<uint32_t>{5, 0, 3}));
    EXPECT_TRUE(stories[41].stage_id.empty());

    // Entry "8" is text where a record belongs. It reads as a record with event_id 0 and does not
    // disturb entry "7".
    PictureBookLib::writeEventStoryList(
        {{"2", Dictionary{{"7", Dictionary{{"bnr_img_path", "x"}}}, {"8", "none"}}}});
    auto periods = PictureBookLib::readEventStoryList();
    EXPECT_EQ(periods[2][7].bnr_img_path, "x");
    EXPECT_EQ(periods[2][8].event_id, 0);
}

/*
 * Feeds small scripts to parseAdvScript and checks the shots that come out, and where after leads
 * from a shot or an answer. Shots are indexed from zero, while GOTO in the text counts from one.
 */
#include "records/quest/AdvScript.h"

#include <gtest/gtest.h>

TEST(AdvScript, AShotHasSidesPagesAndAVoice)
{
    AdvScript script = parseAdvScript(R"(<adv><TITLE/><SHOT>
        <LEFT_CHARA><NAME>#USER_NAME#</NAME><MOTION>talk_back</MOTION><ID>12</ID><JUMP>loop</JUMP></LEFT_CHARA>
        <MSG><P>first
	line#nsecond</P><OTHER>next page</OTHER></MSG>
        <VOICE>12:hello</VOICE><VOICE>13:ignored</VOICE></SHOT>
        <SCENE/><SHOT><MSG></MSG></SHOT></adv>)",
                                      "<A&B>");
    // TITLE makes no shot, but SCENE does, with one empty page.
    ASSERT_EQ(script.shots.size(), 3u);
    const AdvShot& shot = script.shots[0];
    EXPECT_EQ(shot.left.name, "<A&B>");
    EXPECT_EQ(shot.left.motion, "talk_back");
    EXPECT_EQ(shot.left.id, "12");
    EXPECT_EQ(shot.left.jump, "loop");
    EXPECT_EQ(shot.left.emot, "");
    EXPECT_EQ(shot.right.name, "");
    EXPECT_EQ(shot.voice, "12:hello");
    // The raw line break and tab vanish, #n becomes a line break, and a child of MSG is a page
    // whatever its tag.
    EXPECT_EQ(shot.pages, (std::vector<std::string>{"firstline\nsecond", "next page"}));
    EXPECT_FALSE(shot.hasChoice());
    EXPECT_EQ(script.shots[1].pages, std::vector<std::string>{""});
    EXPECT_EQ(script.shots[2].pages, std::vector<std::string>{""});
}

TEST(AdvScript, AShotLeadsToTheNextOrToANumberedOne)
{
    AdvScript script = parseAdvScript(R"(<adv><SHOT/><SHOT><GOTO>1</GOTO></SHOT><SHOT><GOTO>0</GOTO></SHOT>
        <SHOT><GOTO>x</GOTO></SHOT><SHOT><GOTO>7</GOTO></SHOT>
        <SHOT><TOP_SELECT><MSG>yes</MSG><GOTO>2</GOTO></TOP_SELECT></SHOT></adv>)",
                                      "");
    ASSERT_EQ(script.shots.size(), 6u);
    EXPECT_EQ(script.after(0), 1u);
    EXPECT_EQ(script.after(1), 0u);
    // GOTO 0, a word, and 7 among six shots lead nowhere, as does the last shot without a GOTO of
    // its own.
    for (size_t last : {2, 3, 4, 5}) EXPECT_EQ(script.after(last), std::nullopt) << last;
    EXPECT_TRUE(script.shots[5].hasChoice());
    EXPECT_EQ(script.after(script.shots[5].top), 1u);
    EXPECT_EQ(script.after(script.shots[5].bottom), std::nullopt);
}

TEST(AdvScript, WhatIsNoScriptHasNoShots)
{
    // An unclosed SHOT spoils the whole text, so no half-read shot is returned.
    for (const char* text : {"", "false", "<adv>", "<adv></adv>", "<adv><SHOT></adv>"})
        EXPECT_TRUE(parseAdvScript(text, "").shots.empty()) << text;
}

/*
 * Runs the app and a server of its own for one test and drives the app through a Pilot. A restart
 * rebuilds the app and the pilot alone, so what the server knows and what the phone has stored
 * live on. The pilot and the server report problems as texts, where an empty one means success,
 * and check turns the others into test failures at the caller's line.
 */
#include "Game.h"

#include <iostream>

#include "engine/Missing.h"
#include "tests/Requests.h"
#include "tests/server/TheWorld.h"

namespace {

constexpr uint32_t Seed = 20140401;

// Chance decides what some tests do. A failure says how to repeat it.
class SeedTeller : public testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult& result) override
    {
        if (result.failed())
            std::cout << "--gtest_random_seed=" << testing::UnitTest::GetInstance()->random_seed() << '\n';
    }
};
// The initialiser adds the listener while globals are set up, ahead of the tests. googletest owns
// it from then on and deletes it.
const bool isSeedTold = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new SeedTeller);
    return true;
}();

}  // namespace

Game::Game(Draws draws) : m_draws(draws)
{
    m_server = startServer({.dataFolder = m_folder.path() + "server",
                            .assetFolder = TESMIR_ASSETS "/Server",
                            .seed = Seed,
                            .findFault = Requests::findFault});
    m_server->setTutorial(false);
    start();
}

Game::~Game()
{
    // The pilot works on the app and goes first. With the app gone no more requests come from it,
    // so the server can be checked before it goes too. The list of missing pictures is shared by
    // all tests in the process and is emptied for the next one.
    m_pilot.reset();
    m_app.reset();
    Requests::check(*m_server);
    m_server.reset();
    for (const std::string& what : Missing::all()) ADD_FAILURE() << "missing: " << what;
    Missing::forget();
}

void Game::start()
{
    App::Options options;
    options.assets = TESMIR_ASSETS;
    options.data = m_folder.path() + m_phone;
    options.server = m_server->address();
    // The same folder that the server was given for its data.
    options.keys = m_folder.path() + "server";
    options.draws = m_draws == Draws::Pictures;
    options.seed = Seed;
    m_app.emplace(options);
    m_pilot.emplace(*m_app);
}

void Game::restart()
{
    m_pilot.reset();
    m_app.reset();
    start();
}

void Game::changePhone()
{
    // The name is also the data folder, so "game" becomes "game+" and the app starts on other
    // files, while the server stays as it was.
    m_phone += "+";
    restart();
}

void Game::returnToFirstPhone()
{
    m_phone = FirstPhone;
    restart();
}

void Game::leaveTitle()
{
    until("TitleScene");
    run(2);
    tap("160,200");
}

void Game::comeHome()
{
    leaveTitle();
    until("MypageScene");
    greet();
}

// What is new opens a quarter of a second after the home screen has come, or has come back.
void Game::greet()
{
    constexpr double Pause = 0.5;
    // Home has to be seen after two pauses in a row. Any other scene sets atHome to -1, which the
    // loop raises to 0, so the count begins again. Up to 100 such scenes are dealt with, and the
    // next one fails the test.
    for (int atHome = 0, left = 100; atHome < 2; ++atHome) {
        run(Pause);
        const std::string scene = m_pilot->scene();
        if (scene == "MypageScene") continue;
        atHome = -1;
        if (left-- == 0) return check("home has too much to show");
        // They take no touch at first.
        if (scene == "LoginBonusScene" || scene == "LoginCampaignScene")
            m_pilot->tap("160,60");
        else if (scene == "LoginPopupScene")
            tap("Popup/Button/Close.png");
        else
            back();
    }
}

void Game::give(const std::string& things)
{
    // The command changes things on the server, so the app starts again and logs in to learn of
    // them.
    check(m_server->command("give " + things));
    restart();
    comeHome();
}

Dictionary Game::said(const std::string& path)
{
    Dictionary request;
    // Goes through to the end, so a later request replaces an earlier one. If the path was not
    // asked for, the result is empty.
    for (const auto& asked : m_server->requests())
        if (asked.path == path) request = asked.request;
    for (const char* flag : {"not_ver_chk", "not_mainte_chk", "own_id"}) request.erase(flag);
    return request;
}

void Game::answer(const std::string& button, const std::string& question, Line line)
{
    const std::string picture = "Popup/Button/" + button + ".png";
    if (!question.empty()) until(question, LongestWait, line);
    until(picture, LongestWait, line);
    tap(picture, line);
}

void Game::check(const std::string& problem, Line line)
{
    // Notes the failure without ending the test, so the steps after it still run.
    if (!problem.empty())
        ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << problem << "\n" << m_pilot->tree();
}

#pragma once

#include <string>

#include "app/Pilot.h"

class GameServer;

// Plays the game by commands, one a line:
//
//     run SECONDS                  until WHAT [SECONDS]
//     tap WHERE                    hold WHERE SECONDS
//     drag x,y x,y [SECONDS]       back
//     finger N down WHERE          finger N move x,y
//     finger N up
//     type TEXT                    shot FILE
//     tree                         scene
//     clock SECONDS
//     server ...
class Console {
public:
    Console(App& app, GameServer* server);

    // The answer's lines. The last one is "ok" or "error: why".
    std::string execute(const std::string& line);

private:
    // Gives what went wrong, or nothing.
    std::string execute(const std::string& command, std::string arguments, std::string& output);
    std::string moveFinger(std::string arguments);

    App& m_app;
    GameServer* m_server;
    Pilot m_pilot;
};

/*
 * Turns the command line into the options of a server, starts it, prints its address, then hands
 * it each console line and prints the answer until the input ends.
 */
#include <csignal>
#include <cstdio>
#include <iostream>
#include <string>

#include "server/GameServer.h"

// The server alone: tesmir-server DATA-FOLDER [ASSET-FOLDER [PORT]]. It reads the lines of its console until
// they end.
int main(int count, char** arguments)
{
    if (count < 2) {
        std::fprintf(stderr, "usage: tesmir-server DATA-FOLDER [ASSET-FOLDER [PORT]]\n");
        return 2;
    }
    GameServer::Options options;
    options.dataFolder = arguments[1];
    if (count > 2) options.assetFolder = arguments[2];
    if (count > 3) options.port = std::atoi(arguments[3]);
    std::string fault;
    const auto server = GameServer::start(options, &fault);
    if (!server) {
        std::fprintf(stderr, "%s\n", fault.c_str());
        return 1;
    }
    std::cout << "http://" << server->address() << std::endl;
    for (std::string line; std::getline(std::cin, line);) {
        const std::string answer = server->command(line);
        // Answers that begin with "error" get a line break here, the others are printed as they
        // are. The flush shows each one before the next line is awaited.
        std::cout << answer << (answer.starts_with("error") ? "\n" : "") << std::flush;
    }
}

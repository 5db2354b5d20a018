/*
 * Reads the options, opens the window and runs the game; without options it prints the message and
 * exits, with code 2 for a fault.
 */
#include "app/CommandLine.h"
#include "app/Game.h"

#include <cstdio>
#include <cstdlib>

int main(int p_count, char** p_arguments)
{
    std::string message;
    bool isFault = false;
    auto options = CommandLine::Read(p_count, p_arguments, message, isFault);
    if (!options)
    {
        std::fputs(message.c_str(), isFault ? stderr : stdout);
        return isFault ? 2 : EXIT_SUCCESS;
    }
    if (!Game::OpenWindow(*options))
        return EXIT_FAILURE;
    Game game(*options);
    return game.Run();
}

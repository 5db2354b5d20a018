/*
 * Picks a folder from the environment; an empty variable counts as unset, and without HOME the
 * working directory serves as home.
 */
#include "engine/platform/UserFolder.h"

#include <cstdlib>

std::filesystem::path UserFolder(const char* p_variable, const char* p_inHome)
{
    if (const char* const folder = std::getenv(p_variable); folder && *folder)
        return folder;
    const char* const home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / p_inHome;
}

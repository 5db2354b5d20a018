#pragma once
// Folders for files that belong to this computer's user, not to one clone of the project.
#include <filesystem>

/// The folder in the environment variable, else p_inHome in the home folder: UserFolder("XDG_CONFIG_HOME", ".config").
std::filesystem::path UserFolder(const char* p_variable, const char* p_inHome);

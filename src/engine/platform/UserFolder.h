#pragma once
// Where the programs of this project keep what belongs to the user of this computer and not to one clone.
#include <filesystem>

/// The folder that the environment names, else the usual one: UserFolder("XDG_CONFIG_HOME", ".config").
std::filesystem::path UserFolder(const char* p_variable, const char* p_inHome);

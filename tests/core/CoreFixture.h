/*
 * Gives a core test its surroundings and takes them away again: the constructor writes the
 * settings and points GAME_SETTINGS at them, the destructor undoes both and resets the persistent
 * data path.
 */
#pragma once
// A World with the core's classes, a settings file with known keys, and a folder that is removed at the end of the test.
#include "core/CoreSetup.h"
#include "core/storage/PathManager.h"
#include "engine/object/World.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>

class CoreFixture : public testing::Test
{
public:
    static constexpr const char* kKey = "0123456789abcdef0123456789ABCDEF";

    CoreFixture()
    {
        // The static variable makes the registration run once in the process, however many tests
        // use the fixture.
        static const bool registered = (RegisterCoreTypes(), true);
        static_cast<void>(registered);
        std::string name = (std::filesystem::temp_directory_path() / "core_test_XXXXXX").string();
        // mkdtemp writes the final name over the X's, so it needs a string that can be changed.
        m_folder = mkdtemp(name.data());
        std::ofstream(m_folder / "game.json") << R"({"keyLocal": ")" << kKey << R"(", "keyRequest": "request"})";
        setenv("GAME_SETTINGS", (m_folder / "game.json").c_str(), 1);
    }
    ~CoreFixture() override
    {
        unsetenv("GAME_SETTINGS");
        PathManager::SetPersistentDataPath("");
        std::filesystem::remove_all(m_folder);
    }

    static void WriteBytes(const std::filesystem::path& p_file, const std::string& p_bytes)
    {
        std::ofstream(p_file, std::ios::binary) << p_bytes;
    }
    static std::string ReadBytes(const std::filesystem::path& p_file)
    {
        std::ifstream file(p_file, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    std::filesystem::path m_folder;
    // As a member it is built before the constructor's body and destroyed after the destructor's,
    // so it outlives the folder.
    World m_world;
};

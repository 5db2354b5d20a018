/*
 * Answers both folder requests inside the call itself, with one folder kept for the whole program.
 * DataFolder picks that folder at its first use, unless SetDataFolder has already stored another.
 */
#include "engine/platform/DeviceStorage.h"

#include "engine/platform/Log.h"

#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_stdinc.h>

namespace
{
/// On a computer, both folders are the same and nothing needs a permission.
class LocalStorage : public DeviceStorage
{
public:
    void RequestInternalFolder(Report p_report) override { p_report(DataFolder().string()); }
    void RequestExternalFolder(Report p_report) override { p_report(DataFolder().string()); }
    bool IsGranted(std::string_view) const override { return true; }
};

std::filesystem::path dataFolder;
} // namespace

std::shared_ptr<DeviceStorage> DeviceStorage::MakeOwn()
{
    return std::make_shared<LocalStorage>();
}

const std::filesystem::path& DeviceStorage::DataFolder()
{
    if (dataFolder.empty())
    {
        // SDL allocates this string, so SDL_free must release it. On null, the folder for
        // temporary files serves instead.
        const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath(nullptr, "game"), SDL_free);
        SetDataFolder(folder ? folder.get() : std::filesystem::temp_directory_path() / "game");
    }
    return dataFolder;
}

void DeviceStorage::SetDataFolder(const std::filesystem::path& p_folder)
{
    // Made absolute now, so that a later change of the working directory doesn't move the folder.
    dataFolder = std::filesystem::absolute(p_folder);
    std::error_code error;
    std::filesystem::create_directories(dataFolder, error);
    if (error)
        Log::Error("The folder for the game's files can't be made: {}", error.message());
}

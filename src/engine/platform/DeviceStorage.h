#pragma once
// The device's storage: the folders in which the game may keep files, and its permissions there. Most code gets the folder from
// PathManager. Tests set a folder of their own.
#include "engine/platform/OutsideService.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

class DeviceStorage : public OutsideService<DeviceStorage>
{
public:
    using Report = std::function<void(const std::string& p_folder)>;

    virtual ~DeviceStorage() = default;
    /// Each request is answered once, on the main thread: at once or later.
    virtual void RequestInternalFolder(Report p_report) = 0;
    virtual void RequestExternalFolder(Report p_report) = 0;
    virtual bool IsGranted(std::string_view p_permission) const = 0;

    static std::shared_ptr<DeviceStorage> MakeOwn();

    /// This computer's one folder for the game's files; made when it is missing.
    static const std::filesystem::path& DataFolder();
    static void SetDataFolder(const std::filesystem::path& p_folder);
};

/*
 * Obtains two folders from the device through callbacks, then moves a fixed list of files from the
 * external to the internal one. A coroutine makes both requests, waits until each callback has set
 * its flag, and only then checks the files, since that needs both paths. The internal path and the
 * ready flag are static and so shared by the whole program, while the external path and the two
 * answer flags belong to the component.
 */
#include "core/storage/PathManager.h"

#include "engine/platform/DeviceStorage.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerFile.h"

namespace
{
constexpr const char* kMovedFiles[] = {"ga.dat", "gab.dat", "cr.dat", "push.dat", "user.dat", "audio.dat"};

std::string WithFinalSeparator(std::string p_folder)
{
    p_folder += '/';
    // The search resumes at the same place, because erasing one of three slashes leaves another
    // pair there. "/data//game" becomes "/data/game/", and an empty folder becomes "/".
    for (auto at = p_folder.find("//"); at != std::string::npos; at = p_folder.find("//", at))
        p_folder.erase(at, 1);
    return p_folder;
}

/// The copy appears under its name only when it is complete. When the disk is full, it waits in memory, where the game can read it.
bool CopyFile(const std::filesystem::path& p_from, const std::filesystem::path& p_to)
{
    const auto bytes = ReadFile(p_from);
    if (!bytes)
    {
        Log::Error("{} can't be read from its old place", p_from.filename().string());
        return false;
    }
    return PlayerFile::Write(p_to, *bytes);
}
} // namespace

void PathManager::Start()
{
    StartRoutine(Initialize());
}

void PathManager::SetPersistentDataPath(const std::string& p_folder)
{
    _isInitialized = !p_folder.empty();
    _persistentDataPath = WithFinalSeparator(p_folder);
}

Routine PathManager::Initialize()
{
    // The callbacks hold this reference and test it first, because an answer may arrive when the
    // component is gone.
    const Ref<PathManager> self(this);
    DeviceStorage::Current().RequestInternalFolder(
        [self](const std::string& p_folder)
        {
            if (self)
                self->OnInternalFolder(p_folder);
        });
    DeviceStorage::Current().RequestExternalFolder(
        [self](const std::string& p_folder)
        {
            if (self)
                self->OnExternalFolder(p_folder);
        });
    // Waits at least one frame, even when both answers came at once.
    do
        co_await EndOfFrame();
    while (!_iinitialized || !_einitialized);
    for (const char* name : kMovedFiles)
        CheckFile(name);
    // Set last, so that code waiting for it doesn't look for a file before the move was tried.
    _isInitialized = true;
}

void PathManager::OnInternalFolder(const std::string& p_folder)
{
    _persistentDataPath = WithFinalSeparator(p_folder);
    _iinitialized = true;
}

void PathManager::OnExternalFolder(const std::string& p_folder)
{
    _externalDataPath = WithFinalSeparator(p_folder);
    _einitialized = true;
}

void PathManager::CheckFile(const std::string& p_name) const
{
    const std::filesystem::path inside = _persistentDataPath + p_name, outside = _externalDataPath + p_name;
    std::error_code error;
    // The order matters: a file already inside is never overwritten by the old one, and the old
    // one is deleted only after CopyFile has succeeded. If both folders are the same, one of the
    // two existence tests ends the function, so nothing is deleted.
    if (!DeviceStorage::Current().IsGranted("READ_EXTERNAL_STORAGE") || std::filesystem::exists(inside, error) ||
        !std::filesystem::exists(outside, error) || !CopyFile(outside, inside))
        return;
    // Without the permission to write, the old file stays outside. The copy inside keeps later
    // runs from fetching it again.
    if (DeviceStorage::Current().IsGranted("WRITE_EXTERNAL_STORAGE") && !std::filesystem::remove(outside, error))
        Log::Warning("{} can't be deleted from its old place: {}", p_name, error.message());
}

#include "plan/replay/ReplayUploadInfo.h"

#include "core/storage/GzipUtil.h"
#include "core/storage/PathManager.h"
#include "engine/platform/FileReplace.h"

#include <boost/algorithm/string/predicate.hpp>
#include <filesystem>
#include <vector>

namespace
{
constexpr char kEnding[] = ".gz"; ///< only temporary files in the game's folder have it

/// Whether the name can be appended to the folder of the local files: it must not lead elsewhere, nor to one of the game's own.
bool IsPlainFileName(const std::string& p_name)
{
    return !p_name.empty() && p_name != "." && p_name != ".." && p_name.find_first_of(std::string("/\\\0", 3)) == std::string::npos &&
           !boost::algorithm::iends_with(p_name, ".dat");
}

bool Exists(const std::string& p_path)
{
    std::error_code unreadable;
    return std::filesystem::exists(p_path, unreadable) || unreadable;
}

/// The path for the temporary file: with the server's name when that is plain and free, else with a name of our own.
std::string FreePath(const std::string& p_name)
{
    const std::string& folder = PathManager::PersistentDataPath();
    if (IsPlainFileName(p_name) && !Exists(folder + p_name))
        return folder + p_name;
    for (int i = 1;; ++i)
        if (std::string path = folder + "replay-" + std::to_string(i) + kEnding; !Exists(path))
            return path;
}
} // namespace

std::string ReplayUploadInfo::Pack()
{
    if (const auto stored = _filePath.empty() ? std::nullopt : ReadFile(_filePath))
        return *stored;
    std::string packed = Quorvel::GzipUtil::Compress(m_replayJSON);
    const std::string path = _filePath.empty() ? FreePath(m_uploadFileName) : _filePath;
    if (ReplaceFile(path, packed))
        _filePath = path;
    return packed;
}

void ReplayUploadInfo::DeleteFile() const
{
    std::error_code missing;
    if (!_filePath.empty())
        std::filesystem::remove(_filePath, missing);
}

void ReplayUploadInfo::DeleteLeftovers()
{
    std::error_code error;
    std::vector<std::filesystem::path> leftovers;
    for (std::filesystem::directory_iterator file(PathManager::PersistentDataPath(), error), end; !error && file != end;
         file.increment(error))
        if (file->path().extension() == kEnding && file->is_regular_file(error))
            leftovers.push_back(file->path());
    for (const auto& path : leftovers)
        std::filesystem::remove(path, error);
}

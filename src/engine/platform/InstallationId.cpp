#include "engine/platform/InstallationId.h"

#include "engine/platform/PlayerPrefs.h"

#include <fmt/format.h>
#include <random>

std::string InstallationId(const char* p_key, const std::string& p_prefix)
{
    if (!PlayerPrefs::HasKey(p_key))
    {
        std::random_device random;
        PlayerPrefs::SetString(p_key, fmt::format("{}{:08x}{:08x}{:08x}{:08x}", p_prefix, random(), random(), random(), random()));
        PlayerPrefs::Save();
    }
    return PlayerPrefs::GetString(p_key);
}

/*
 * Builds ids from the system's random source, and saves an installation's id before returning it,
 * so that later runs find the same one.
 */
#include "engine/platform/InstallationId.h"

#include "engine/platform/PlayerPrefs.h"

#include <fmt/format.h>
#include <random>

std::string RandomId()
{
    std::random_device random;
    // Each number is padded to 8 digits: 255 becomes 000000ff.
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

std::string InstallationId(const char* p_key, const std::string& p_prefix)
{
    if (!PlayerPrefs::HasKey(p_key))
    {
        PlayerPrefs::SetString(p_key, p_prefix + RandomId());
        PlayerPrefs::Save();
    }
    return PlayerPrefs::GetString(p_key);
}

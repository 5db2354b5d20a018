/*
 * Turns a music key into a clip name by finding the key's index, joining the bank with the file at
 * that index, and asking the SoundEngine whether that clip exists.
 */
#include "core/audio/MusicDatabase.h"

#include "engine/audio/SoundEngine.h"
#include "engine/platform/Log.h"

#include <algorithm>

std::string Quorvel::MusicDatabase::GetAudioClipForKey(const std::string& p_key) const
{
    const auto index = static_cast<std::size_t>(std::ranges::find(m_keys, p_key) - m_keys.begin());
    if (index >= m_keys.size())
    {
        Log::Error("[MusicDatabase GetAudioFilePathForKey] No file set for key {}", p_key);
        return "";
    }
    // With fewer files than keys, the name ends at the slash instead of reading past the list.
    const std::string clip = m_musicDirectoryPath + "/" + (index < m_files.size() ? m_files[index] : "");
    if (SoundEngine::HasClip(clip))
        return clip;
    Log::Error("[MusicDatabase GetAudioFilePathForKey] File not found for key {} path {}", p_key, clip);
    return "";
}

#pragma once
// The music of a MusicManager: clips by key.
#include "engine/object/Asset.h"

#include <string>
#include <vector>

namespace Quorvel
{
class MusicDatabase : public DataAsset
{
public:
    std::string m_musicDirectoryPath; ///< a bank of assets/sounds/
    std::vector<std::string> m_keys;
    std::vector<std::string> m_files; ///< the sound for the key at the same place

    /// As a ClipPlayer takes it; empty, with a log line, when there is none.
    std::string GetAudioClipForKey(const std::string& p_key) const;

private:
    BOOST_DESCRIBE_CLASS(MusicDatabase, (DataAsset), (m_musicDirectoryPath, m_keys, m_files), (), ())
};
} // namespace Quorvel

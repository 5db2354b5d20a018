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
    std::string m_musicDirectoryPath; ///< name of a bank in assets/sounds/
    std::vector<std::string> m_keys;
    std::vector<std::string> m_files; ///< name of the sound for the key at the same index

    /// The sound as a ClipPlayer needs it, like "Game/camp"; empty, with a log line, when there is none.
    std::string GetAudioClipForKey(const std::string& p_key) const;

private:
    BOOST_DESCRIBE_CLASS(MusicDatabase, (DataAsset), (m_musicDirectoryPath, m_keys, m_files), (), ())
};
} // namespace Quorvel

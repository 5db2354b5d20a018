#pragma once
// The recording of an attack on its way to the server: the address, which the server sends at the start of the battle, and the temporary
// file that serves all attempts.
#include "engine/object/Object.h"

#include <string>
#include <utility>

class ReplayUploadInfo : public Object
{
public:
    std::string m_replayJSON;     ///< the recording, once the battle is over
    std::string m_uploadURL;      ///< secret: it lets anybody upload
    std::string m_uploadFileName; ///< the server's name for the temporary file
    int m_retryCount = 0;         ///< failed attempts
    int m_nextRetry = 0;          ///< the server's time of the next attempt; 0 is at once

    ReplayUploadInfo(std::string p_uploadURL, std::string p_uploadFileName)
        : m_uploadURL(std::move(p_uploadURL)), m_uploadFileName(std::move(p_uploadFileName))
    {
    }

    /// Where the temporary file lies; empty until there is one.
    const std::string& GetFilePath() const { return _filePath; }
    /// The packed recording, which is also stored in the temporary file while the disk has room. Throws a std::runtime_error when the
    /// recording can't be packed.
    std::string Pack();
    void DeleteFile() const;
    /// Deletes all ".gz" files in the game's folder. A recording that still waits for its upload writes its file again.
    static void DeleteLeftovers();

private:
    std::string _filePath;
};

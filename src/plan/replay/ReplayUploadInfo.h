#pragma once
// Where the recording of an attack is to be uploaded, as the server told it at the start of the battle.
#include <string>
#include <utility>

class ReplayUploadInfo
{
public:
    std::string m_replayJSON;     ///< the recording, once the battle is over
    std::string m_uploadURL;      ///< secret: it lets anybody upload
    std::string m_uploadFileName; ///< of a temporary file in the folder of the local files
    int m_retryCount = 0;
    int m_nextRetry = 0; ///< the server's time of the next attempt; 0 is at once

    ReplayUploadInfo(std::string p_uploadURL, std::string p_uploadFileName)
        : m_uploadURL(std::move(p_uploadURL)), m_uploadFileName(std::move(p_uploadFileName))
    {
    }
};

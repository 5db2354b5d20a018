#pragma once
// One send of the HttpClient over the network, with all its tries. For the client alone.
#include "engine/platform/HttpClient.h"

#include <cstddef>
#include <curl/curl.h>

class HttpTransfer
{
public:
    HttpTransfer(CURLM* p_multi, HttpRequest p_request);
    ~HttpTransfer();
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;

    CURL* Handle() const { return _curl; }
    HttpReply& Reply() { return _reply; }

    /// The network reports the end of a try. True when it is the end of the send, too.
    bool EndTry(CURLcode p_result);
    /// To be called again and again while the send lasts, with the seconds since the last call: begins the next try when it is due.
    /// False when there is none any more.
    bool Watch(double p_passed);
    /// The next look begins the next try, if the send waits for one after a broken connection.
    void Hurry() { _waited = _isPausing ? _longestWait : _waited; }

private:
    /// How far a try has come. Whatever changes is a sign of life.
    struct Progress
    {
        std::size_t m_received = 0;
        curl_off_t m_sent = -1; ///< of the body, to this device's system, which takes at once what the line still works on for long
        int m_underWay = 0;     ///< bytes of which the other side has not confirmed the receipt

        bool operator==(const Progress&) const = default;
    };

    void SetHeaders();
    void SetOptions();
    void BeginTry();
    void GiveUpTry();
    Progress Look() const;
    int UnderWay() const;
    bool TakesMore(std::size_t p_size);
    static std::size_t TakeBody(const char* p_data, std::size_t, std::size_t p_size, HttpTransfer* p_transfer);
    static std::size_t TakeHeader(const char* p_data, std::size_t, std::size_t p_size, HttpTransfer* p_transfer);

    CURLM* _multi;
    CURL* _curl = curl_easy_init();
    curl_slist* _headers = nullptr;
    HttpRequest _request;
    HttpReply _reply;
    std::size_t _received = 0;
    bool _hasHead = false; ///< all headers of the reply are here
    char _error[CURL_ERROR_SIZE] = "";

    Progress _progress;
    double _waited = 0;      ///< seconds since the last sign of life, or since the connection broke
    double _longestWait = 0; ///< until the next try
    bool _isPausing = false; ///< between a broken connection and the next try
    std::size_t _breaks = 0; ///< so far
    std::size_t _silences = 0;
};

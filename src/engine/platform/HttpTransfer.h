#pragma once
// One send of the HttpClient over the network, with all its tries. Only for HttpClient.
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

    /// Call it when a try has ended. Plans the next try, or returns true when the whole send has ended.
    bool EndTry(CURLcode p_result);
    /// Begins the next try after a pause or a long silence; false when none is left. Pass the seconds since the last call.
    bool Watch(double p_passed);
    /// Ends the pause after a broken connection: the next Watch begins the next try.
    void Hurry() { _waited = _isPausing ? _longestWait : _waited; }

private:
    /// How far a try has come. Any change is a sign of life.
    struct Progress
    {
        std::size_t m_received = 0;
        curl_off_t m_sent = -1; ///< bytes of the body handed to the operating system; -1 before the first look
        int m_underWay = 0;     ///< bytes that the other side has not acknowledged yet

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
    double _longestWait = 0; ///< the try or pause ends when _waited reaches this
    bool _isPausing = false; ///< between a broken connection and the next try
    std::size_t _breaks = 0; ///< broken connections so far
    std::size_t _silences = 0;
};

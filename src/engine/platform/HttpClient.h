#pragma once
// Talks to web servers: the game's own requests, and the files that it uploads and downloads.
//
// Everything runs on the main thread, driven once a frame by Update. A handler is called in a later frame than its Send, even when the send
// fails at once, so it may simply send again. Only Finish calls it earlier. A send ends with its owner. Certificates of https addresses are
// checked; redirections are not followed.
//
// A repeatable request is sent again, byte for byte, when the connection breaks or falls silent; its handler gets the result of the last
// try. Other requests have one try, which a long silence ends, too. A slow try goes on while its bytes still move, in either direction.
#include "engine/object/Object.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct HttpRequest
{
    std::string m_method = "GET"; ///< "GET" has no body
    std::string m_address;
    std::vector<std::pair<std::string, std::string>> m_headers = {};
    std::string m_body = {};
    bool m_isRepeatable = false; ///< sending it several times has the same effect as once
};

struct HttpReply
{
    std::map<std::string, std::string, std::less<>> m_headers; ///< names in upper case; the status line is "STATUS"
    std::string m_body = {};
    std::optional<std::string> m_error; ///< why there is no whole reply; an HTTP status is no error

    /// Whether the reply is whole and has the status 200.
    bool IsOk() const;
};

/// Waiting times in real seconds, not counting pauses of the game. When either list is used up, the send fails.
struct HttpPatience
{
    std::vector<double> m_pauses = {0.5, 1, 2, 4}; ///< before each new try after a broken connection
    /// How long a try may be silent. Each silent try moves on to the next value. Requests with a single try use the last one.
    std::vector<double> m_silences = {10, 20, 40};
};

class HttpClient
{
public:
    using Handler = std::function<void(HttpReply& p_reply)>;

    /// In bytes. Larger replies fail: once parsed, a reply can take a hundred times its size in memory.
    static constexpr std::size_t kLargestReply = 4 << 20;

    static inline HttpPatience m_patience; ///< tests set shorter times

    static void Send(Ref<Object> p_owner, HttpRequest p_request, Handler p_handler);
    /// Gives up all sends of this owner: their handlers are not called any more.
    static void Abort(const Ref<Object>& p_owner);
    /// Like Abort, but the sends go on, so that the server still receives them.
    static void IgnoreReplies(const Ref<Object>& p_owner);

    /// Moves all sends on, then calls the handlers of the ended ones, in the order in which they ended.
    static void Update();
    /// Waits until this owner's sends have ended and their handlers were called, also for sends that the handlers start, but at most
    /// p_seconds. No frame runs meanwhile. A send that is just pausing between two tries goes on at once.
    static void Finish(const Ref<Object>& p_owner, double p_seconds);
    static bool IsBusy(); ///< a send is under way, or its handler isn't called yet
    /// For tests: waits until all sends have ended. The next frame calls their handlers, however fast the machine is.
    static void Await();

    /// Whether the device is connected to anything but itself.
    static bool HasNetwork();
    /// For tests: sets what HasNetwork returns; none ends that.
    static void PretendNetwork(std::optional<bool> p_hasNetwork);
};

#pragma once
// Talks to web servers: the game's own requests, and the files that it uploads and downloads.
//
// Everything runs on the main thread, driven once a frame by Update. But for Finish, a handler is always called on a later frame
// than its Send, also when the send fails at once, so a handler may simply send again. A send ends with its owner. Certificates of
// https addresses are checked; redirections are not followed.
//
// A send that may be repeated goes out again, byte for byte, when the line breaks or falls silent; its handler hears only how the last
// try ended. All others have one try, which a long silence ends, too. Whose bytes still move, in either direction, is never cut off.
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
    bool m_isRepeatable = false; ///< the server does it once, however often it comes
};

struct HttpReply
{
    std::map<std::string, std::string, std::less<>> m_headers; ///< names in upper case; the status line is "STATUS"
    std::string m_body = {};
    std::optional<std::string> m_error; ///< why there is no whole reply; an HTTP status is no error

    /// Whole, and of status 200 itself.
    bool IsOk() const;
};

/// In seconds of the network: neither the game's clock nor a pause counts.
struct HttpPatience
{
    std::vector<double> m_pauses = {0.5, 1, 2, 4}; ///< before each repetition after a broken connection
    /// Without a sign of life, until each try is given up for a new connection. Sends that have a single try wait as long as the last.
    std::vector<double> m_silences = {10, 20, 40};
};

class HttpClient
{
public:
    using Handler = std::function<void(HttpReply& p_reply)>;

    /// Larger replies fail: once read, a reply can take a hundred times its size. A whole sign-in is about 0.2 MB.
    static constexpr std::size_t kLargestReply = 4 << 20;

    static inline HttpPatience m_patience; ///< tests have less

    static void Send(Ref<Object> p_owner, HttpRequest p_request, Handler p_handler);
    /// Gives up all sends of this owner: their handlers are not called any more.
    static void Abort(const Ref<Object>& p_owner);

    /// Moves all sends on and calls the handlers of those that are over, in the order in which they ended.
    static void Update();
    /// For moments that no frame follows: waits until this owner's sends are over, those of their handlers too, but no longer
    /// than this. What waits for its next try gets it at once.
    static void Finish(const Ref<Object>& p_owner, double p_seconds);
    static bool IsBusy(); ///< sends are under way
    /// For tests: until all sends that are under way are over. The next frame hears of them, however fast the machine is.
    static void Await();

    /// Whether the device is connected to anything but itself.
    static bool HasNetwork();
    /// For tests: what HasNetwork answers. An empty optional brings back the truth.
    static void PretendNetwork(std::optional<bool> p_hasNetwork);
};

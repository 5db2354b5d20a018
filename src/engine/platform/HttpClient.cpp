/*
 * Runs the web sends on one curl multi handle that the whole program shares. A Sending starts in
 * m_running; MoveOn shifts it to m_over when its transfer has no try left, and Answer takes it out
 * and calls its handler. Update does both once a frame and drops the sends of vanished owners in
 * between, while Finish and Await call MoveOn in a waiting loop. The lists have no lock, so all
 * calls belong on one thread.
 */
#include "engine/platform/HttpClient.h"

#include "engine/object/Clock.h"
#include "engine/platform/HttpTransfer.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <chrono>
#include <exception>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace
{
struct Sending
{
    // Constructing the transfer already begins its first try on p_multi.
    Sending(CURLM* p_multi, HttpRequest p_request) : m_transfer(p_multi, std::move(p_request)) {}

    // It gives curl pointers to itself and can't be moved. That is why the lists hold each Sending
    // by unique_ptr: only the pointer changes lists.
    HttpTransfer m_transfer;
    Ref<Object> m_owner;
    HttpClient::Handler m_handler;
    std::int64_t m_frame = 0; ///< frame of the Send
};

struct Client
{
    // The comma fixes the order: curl's global set-up must run before the first handle is made.
    CURLM* m_multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    std::vector<std::unique_ptr<Sending>> m_running;
    std::vector<std::unique_ptr<Sending>> m_over; ///< ended, in this order; their handlers must still be called
    // Starts at the clock's zero, so the first gap can be huge; TimeSinceLastLook cuts it down.
    std::chrono::steady_clock::time_point m_lastLook;
    std::optional<bool> m_hasNetwork;

    template <class Test>
    void EraseIf(Test p_test)
    {
        // Destroying a Sending takes its handle out of curl, which cuts off a try that is still
        // running.
        std::erase_if(m_running, p_test);
        std::erase_if(m_over, p_test);
    }
};

/// Never destroyed: Abort may still be called while the program ends.
Client& TheClient()
{
    static Client& client = *new Client;
    return client;
}

/// Tells the sends of this owner from others. Use it only while `p_owner` exists.
auto IsOf(const Ref<Object>& p_owner)
{
    return [&p_owner](const std::unique_ptr<Sending>& p_each) { return p_each->m_owner.Identity() == p_owner.Identity(); };
}

/// Real seconds since the last call: the game's clock stands still or runs ahead in tests. A long gap, such as a pause of the game, counts
/// only as a long frame, because no sign of life can be noticed meanwhile.
double TimeSinceLastLook(Client& p_client)
{
    const auto now = std::chrono::steady_clock::now();
    const double passed = std::chrono::duration<double>(now - std::exchange(p_client.m_lastLook, now)).count();
    return std::min(passed, Clock::kLongestFrame);
}

void MoveOn(Client& p_client)
{
    // Moves a sending to m_over and returns the iterator after it, so that a loop over m_running
    // can go on.
    const auto end = [&](auto p_sending)
    {
        p_client.m_over.push_back(std::move(*p_sending));
        return p_client.m_running.erase(p_sending);
    };
    int count = 0;
    curl_multi_perform(p_client.m_multi, &count);
    while (const CURLMsg* message = curl_multi_info_read(p_client.m_multi, &count))
    {
        const auto found =
            std::ranges::find(p_client.m_running, message->easy_handle, [](const auto& p_each) { return p_each->m_transfer.Handle(); });
        // False from EndTry means that another try is planned, and the sending stays in m_running.
        // The result is passed by value because EndTry may remove the handle, and curl's message
        // doesn't outlive that.
        if (found != p_client.m_running.end() && (*found)->m_transfer.EndTry(message->data.result))
            end(found);
    }
    // Comes after the perform, so that bytes which have just arrived count as a sign of life
    // before any silence is judged.
    const double passed = TimeSinceLastLook(p_client);
    for (auto each = p_client.m_running.begin(); each != p_client.m_running.end();)
        each = (*each)->m_transfer.Watch(passed) ? std::next(each) : end(each);
}

/// Calls the handlers of the ended sends that pass the test, also of those that end meanwhile.
template <class Test>
void Answer(Client& p_client, Test p_isDue)
{
    // Takes the sending out of the list before its handler runs, because the handler may call Send
    // or Abort, which change the lists. For the same reason each search starts afresh. The sending
    // itself lives until its handler has returned.
    const auto take = [&]() -> std::unique_ptr<Sending>
    {
        const auto found = std::ranges::find_if(p_client.m_over, p_isDue);
        if (found == p_client.m_over.end())
            return nullptr;
        auto sending = std::move(*found);
        p_client.m_over.erase(found);
        return sending;
    };
    // The lock keeps the owner alive during the handler. If the owner is already gone, the sending
    // is dropped without a call.
    while (const auto sending = take())
        if (const auto owner = sending->m_owner.Lock())
            try
            {
                sending->m_handler(sending->m_transfer.Reply());
            }
            catch (const std::exception& error)
            {
                Log::Error("The handler of a web reply failed: {}", error.what());
            }
}
} // namespace

bool HttpReply::IsOk() const
{
    const auto line = m_headers.find("STATUS"); // "HTTP/1.1 200 OK", "HTTP/2 200"
    // The status must follow the first blank: in "HTTP/1.1 200 OK" both searches give 8. The added
    // blank lets "HTTP/2 200" match, at 6. In "HTTP/1.1 404 200 x" they give 12 and 8, so that
    // isn't OK.
    return !m_error && line != m_headers.end() && (line->second + " ").find(" 200 ") == line->second.find(' ');
}

void HttpClient::Send(Ref<Object> p_owner, HttpRequest p_request, Handler p_handler)
{
    Client& client = TheClient();
    auto sending = std::make_unique<Sending>(client.m_multi, std::move(p_request));
    sending->m_owner = std::move(p_owner);
    sending->m_handler = std::move(p_handler);
    // Lets Update hold back the answer until a later frame.
    sending->m_frame = Clock::Current().FrameCount();
    client.m_running.push_back(std::move(sending));
    // Curl requires the count, but it isn't used. A send that fails right here is noticed by the
    // next MoveOn, which reads curl's messages.
    int count = 0;
    curl_multi_perform(client.m_multi, &count); // begins the send now instead of in the next frame
}

void HttpClient::Abort(const Ref<Object>& p_owner)
{
    TheClient().EraseIf(IsOf(p_owner));
}

void HttpClient::IgnoreReplies(const Ref<Object>& p_owner)
{
    const auto isOurs = IsOf(p_owner);
    // Ended sends are included, as their handlers are still to be called. The owner must live on,
    // or Update drops its sends all the same.
    for (const auto* const sends : {&TheClient().m_running, &TheClient().m_over})
        for (const auto& each : *sends)
            if (isOurs(each))
                each->m_handler = [](const HttpReply&) {};
}

void HttpClient::Update()
{
    Client& client = TheClient();
    MoveOn(client);
    client.EraseIf([](const auto& p_each) { return !p_each->m_owner; });
    // A send of frame 7 is answered in frame 8 at the earliest. So a handler that sends again
    // can't keep this call looping.
    Answer(client, [frame = Clock::Current().FrameCount()](const auto& p_each) { return p_each->m_frame != frame; });
}

void HttpClient::Finish(const Ref<Object>& p_owner, double p_seconds)
{
    using Clock = std::chrono::steady_clock; // the game's clock stands still here
    const auto end = Clock::now() + std::chrono::duration<double>(p_seconds);
    Client& client = TheClient();
    const auto isOurs = IsOf(p_owner);
    // Shortens only the pauses of this moment; one that begins during the wait runs its full
    // length.
    for (const auto& each : client.m_running)
        if (isOurs(each))
            each->m_transfer.Hurry();
    while (std::ranges::any_of(client.m_running, isOurs) || std::ranges::any_of(client.m_over, isOurs))
    {
        // Cut to whole milliseconds: 0.9 ms left counts as 0 and ends the wait. Unfinished sends
        // then stay in the lists, and Update goes on with them.
        const auto rest = std::chrono::duration_cast<std::chrono::milliseconds>(end - Clock::now()).count();
        if (rest <= 0)
            return;
        MoveOn(client);
        // Handlers run here without Update's frame test, and what they send for this owner keeps
        // the loop going. The poll sleeps at most 50 ms, so that MoveOn still sees pauses and
        // silences end.
        if (std::ranges::any_of(client.m_over, isOurs))
            Answer(client, isOurs);
        else
            curl_multi_poll(client.m_multi, nullptr, 0, static_cast<int>(std::min<std::int64_t>(rest, 50)), nullptr);
    }
}

bool HttpClient::IsBusy()
{
    return !TheClient().m_running.empty() || !TheClient().m_over.empty();
}

void HttpClient::Await()
{
    constexpr int kPause = 50; // ms
    // Sends that pause between two tries have no traffic to wake the poll, so its time limit is
    // what lets MoveOn begin their next try.
    for (Client& client = TheClient(); !client.m_running.empty(); MoveOn(client))
        curl_multi_poll(client.m_multi, nullptr, 0, kPause, nullptr);
}

bool HttpClient::HasNetwork()
{
    if (const auto pretended = TheClient().m_hasNetwork)
        return *pretended;
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0)
        return true; // unknown: assume that there is one
    // Holds the head of the list, which freeifaddrs needs, while the loop moves `list` along.
    const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> kept(list, freeifaddrs);
    for (; list; list = list->ifa_next)
        if (list->ifa_addr && (list->ifa_flags & IFF_RUNNING) && !(list->ifa_flags & IFF_LOOPBACK) &&
            (list->ifa_addr->sa_family == AF_INET || list->ifa_addr->sa_family == AF_INET6))
            return true;
    return false;
}

void HttpClient::PretendNetwork(std::optional<bool> p_hasNetwork)
{
    TheClient().m_hasNetwork = p_hasNetwork;
}

#include "engine/platform/HttpClient.h"

#include "engine/object/Clock.h"
#include "engine/platform/Log.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <chrono>
#include <curl/curl.h>
#include <exception>
#include <ifaddrs.h>
#include <memory>
#include <net/if.h>

namespace
{
struct Transfer
{
    explicit Transfer(CURLM* p_multi) : m_multi(p_multi) {}
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer()
    {
        curl_multi_remove_handle(m_multi, m_curl);
        curl_easy_cleanup(m_curl);
        curl_slist_free_all(m_headers);
    }

    CURLM* m_multi;
    CURL* m_curl = curl_easy_init();
    curl_slist* m_headers = nullptr;
    Ref<Object> m_owner;
    HttpRequest m_request;
    HttpClient::Handler m_handler;
    HttpReply m_reply;
    std::int64_t m_frame = 0; ///< of the send
    std::size_t m_received = 0;
    char m_error[CURL_ERROR_SIZE] = "";

    bool TakesMore(std::size_t p_size) { return (m_received += p_size) <= HttpClient::kLargestReply; }
};

struct Client
{
    CURLM* m_multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    std::vector<std::unique_ptr<Transfer>> m_running;
    std::vector<std::unique_ptr<Transfer>> m_over; ///< in the order in which they ended; the handlers are still to be called
    std::optional<bool> m_hasNetwork;

    template <class Test>
    void EraseIf(Test p_test)
    {
        std::erase_if(m_running, p_test);
        std::erase_if(m_over, p_test);
    }
};

/// Never destroyed: sends may be given up by whoever goes last.
Client& TheClient()
{
    static Client& client = *new Client;
    return client;
}

std::size_t TakeBody(const char* p_data, std::size_t, std::size_t p_size, Transfer* p_transfer)
{
    if (!p_transfer->TakesMore(p_size))
        return 0;
    p_transfer->m_reply.m_body.append(p_data, p_size);
    return p_size;
}

std::size_t TakeHeader(const char* p_data, std::size_t, std::size_t p_size, Transfer* p_transfer)
{
    if (!p_transfer->TakesMore(p_size))
        return 0;
    const auto blanks = boost::algorithm::is_any_of(" \t\r\n");
    const std::string_view line = boost::algorithm::trim_copy_if(std::string_view(p_data, p_size), blanks);
    auto& headers = p_transfer->m_reply.m_headers;
    if (const auto colon = line.find(':'); line.starts_with("HTTP/"))
        headers = {{"STATUS", std::string(line)}}; // an interim reply may have come before this one
    else if (colon != std::string_view::npos)
    {
        const std::string name = boost::algorithm::to_upper_copy(std::string(line.substr(0, colon)));
        if (name != "STATUS")
            headers[name] = boost::algorithm::trim_copy_if(line.substr(colon + 1), blanks);
    }
    return p_size;
}

void SetHeaders(Transfer& p_transfer)
{
    const auto add = [&](const std::string& p_line) { p_transfer.m_headers = curl_slist_append(p_transfer.m_headers, p_line.c_str()); };
    // Ours alone: without these the library adds a content type of its own and waits before it sends large bodies.
    add("Expect:");
    add("Content-Type:");
    for (const auto& [name, value] : p_transfer.m_request.m_headers)
    {
        std::string line = name + (value.empty() ? ";" : ": " + value);
        // Some values come from outside: none of them may begin another header.
        std::erase_if(line, [](char p_each) { return p_each == '\r' || p_each == '\n' || p_each == '\0'; });
        add(line);
    }
}

void Prepare(Transfer& p_transfer)
{
    constexpr long kNever = 24 * 24 * 3600; // the library refuses more than its milliseconds can count, and keeps its five minutes then
    CURL* const curl = p_transfer.m_curl;
    const HttpRequest& request = p_transfer.m_request;
    SetHeaders(p_transfer);
    curl_easy_setopt(curl, CURLOPT_URL, request.m_address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, kNever);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, p_transfer.m_headers);
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, p_transfer.m_error);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &TakeBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &p_transfer);
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, &TakeHeader);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &p_transfer);
    if (request.m_method == "GET")
        return;
    curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.m_body.size()));
    curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.m_body.data());
    if (request.m_method != "POST")
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.m_method.c_str());
}

void Perform(const Client& p_client)
{
    int running = 0;
    curl_multi_perform(p_client.m_multi, &running);
}

void CollectOver(Client& p_client)
{
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(p_client.m_multi, &left))
    {
        const auto found = std::find_if(p_client.m_running.begin(), p_client.m_running.end(),
                                        [&](const auto& p_each) { return p_each->m_curl == message->easy_handle; });
        if (found == p_client.m_running.end())
            continue;
        Transfer& transfer = **found;
        if (const CURLcode code = message->data.result; transfer.m_received > HttpClient::kLargestReply)
            transfer.m_reply.m_error = "The reply is too large";
        else if (code != CURLE_OK)
            transfer.m_reply.m_error = *transfer.m_error ? transfer.m_error : curl_easy_strerror(code);
        p_client.m_over.push_back(std::move(*found));
        p_client.m_running.erase(found);
    }
}

/// Calls the handlers of those that are over and for which the test says yes, also of those that end meanwhile.
template <class Test>
void Answer(Client& p_client, Test p_isDue)
{
    const auto take = [&]() -> std::unique_ptr<Transfer>
    {
        const auto found = std::ranges::find_if(p_client.m_over, p_isDue);
        if (found == p_client.m_over.end())
            return nullptr;
        auto transfer = std::move(*found);
        p_client.m_over.erase(found);
        return transfer;
    };
    while (const auto transfer = take())
        if (const auto owner = transfer->m_owner.Lock())
            try
            {
                transfer->m_handler(transfer->m_reply);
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
    return !m_error && line != m_headers.end() && (line->second + " ").find(" 200 ") == line->second.find(' ');
}

void HttpClient::Send(Ref<Object> p_owner, HttpRequest p_request, Handler p_handler)
{
    Client& client = TheClient();
    auto transfer = std::make_unique<Transfer>(client.m_multi);
    transfer->m_owner = std::move(p_owner);
    transfer->m_request = std::move(p_request);
    transfer->m_handler = std::move(p_handler);
    transfer->m_frame = Clock::Current().FrameCount();
    Prepare(*transfer);
    curl_multi_add_handle(client.m_multi, transfer->m_curl);
    client.m_running.push_back(std::move(transfer));
    Perform(client); // so that the connection opens before the next frame
}

void HttpClient::Abort(const Ref<Object>& p_owner)
{
    TheClient().EraseIf([&](const auto& p_each) { return p_each->m_owner.Identity() == p_owner.Identity(); });
}

void HttpClient::Update()
{
    Client& client = TheClient();
    Perform(client);
    CollectOver(client);
    client.EraseIf([](const auto& p_each) { return !p_each->m_owner; });
    Answer(client, [frame = Clock::Current().FrameCount()](const auto& p_each) { return p_each->m_frame != frame; });
}

void HttpClient::Finish(const Ref<Object>& p_owner, double p_seconds)
{
    using Clock = std::chrono::steady_clock; // the game's own stands still
    const auto end = Clock::now() + std::chrono::duration<double>(p_seconds);
    Client& client = TheClient();
    const auto isOurs = [&](const auto& p_each) { return p_each->m_owner.Identity() == p_owner.Identity(); };
    while (std::ranges::any_of(client.m_running, isOurs) || std::ranges::any_of(client.m_over, isOurs))
    {
        const auto rest = std::chrono::duration_cast<std::chrono::milliseconds>(end - Clock::now()).count();
        if (rest <= 0)
            return;
        Perform(client);
        CollectOver(client);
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

bool HttpClient::HasNetwork()
{
    if (const auto pretended = TheClient().m_hasNetwork)
        return *pretended;
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0)
        return true; // not known: no reason to call it missing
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

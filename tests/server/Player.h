#pragma once
// A small client for tests: signs and sends batches as the game does, and remembers its token.
#include "engine/object/Json.h"
#include "server/Secrets.h"

#include <chrono>
#include <fmt/format.h>
#include <httplib.h>
#include <string>
#include <string_view>
#include <vector>

inline constexpr const char* kTestKey = "a key for tests alone";

struct Player
{
    explicit Player(const std::string& p_address) : m_http(p_address)
    {
        // By itself, the library gives up after five seconds, which a reply can take on a busy machine.
        m_http.set_read_timeout(std::chrono::minutes(2));
    }

    static Value Entry(std::string_view p_method, std::string_view p_path, Value p_body = Value::NewDictionary())
    {
        p_body.Set("now", 1);
        return Value::Of({{"method", p_method}, {"path", "/api/v1/" + std::string(p_path)}, {"body", p_body}});
    }

    httplib::Result Post(const std::string& p_batch)
    {
        httplib::Headers headers = {{"X_APP_CHECKSUM", Server::Digest(kTestKey + p_batch)}};
        if (!m_token.empty())
            headers.emplace("X_API_TOKEN", m_token);
        if (!m_device.empty())
            headers.emplace("X_APP_DEVICE_ID", m_device);
        if (!m_number.empty())
            headers.emplace("X_APP_REQUEST_NUMBER", m_number);
        if (!m_agreedPremium.empty())
            headers.emplace("X_APP_AGREED_PREMIUM", m_agreedPremium);
        return m_http.Post("/batch", headers, p_batch, "application/json");
    }

    /// Sends a batch, and returns the answers to its requests. Without a usable reply, prints the reason and returns None.
    Value Send(const Value::List& p_entries)
    {
        const auto reply = Post(WriteJson(Value::Of({{"requests", p_entries}})));
        if (reply && reply->status == 200)
            return ReadJson(reply->body).m_value;
        fmt::print("No usable reply: {}\n", reply ? reply->body : httplib::to_string(reply.error()));
        return {};
    }
    Value Send(std::string_view p_method, std::string_view p_path, Value p_body = Value::NewDictionary())
    {
        return Send({Entry(p_method, p_path, std::move(p_body))})[0];
    }

    /// Makes an account and signs in to it. None when the server refuses.
    Value Create(const std::string& p_nick, const Value& p_more = Value::NewDictionary())
    {
        Value body = Value::Of({{"nick", p_nick}});
        for (const auto& [key, value] : p_more.Members())
            body.Set(key, value);
        const Value made = Send("POST", "user/create", body)["success"];
        m_token = made["token"].AsText();
        return made;
    }

    httplib::Client m_http;
    std::string m_token;
    std::string m_device;        ///< id of the device; not sent while it is empty
    std::string m_number;        ///< number that all following sends carry; not sent while it is empty
    std::string m_agreedPremium; ///< most crystals to pay; not sent while it is empty
};

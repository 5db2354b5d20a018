#pragma once
// A player with the requests about guilds and the chat.
#include "server/Player.h"

struct Member : Player
{
    Member(const std::string& p_address, const std::string& p_nick) : Player(p_address) { m_id = Create(p_nick)["id"].AsText(); }
    /// The same player after a restart of the server.
    Member(const std::string& p_address, const Member& p_before) : Player(p_address), m_id(p_before.m_id) { m_token = p_before.m_token; }

    /// Sends a request about guilds. Returns 0, the code of the refusal, or -1 without a usable reply.
    int Ask(std::string_view p_what, const Value& p_body = Value::NewDictionary())
    {
        const Value reply = Send(p_what == "edit" ? "PUT" : "POST", "team/" + std::string(p_what), p_body);
        return reply.Has("success") ? 0 : reply["code"].AsInt(-1);
    }
    int About(const char* p_what, const std::string& p_member, const char* p_rank = "")
    {
        return Ask(p_what, Value::Of({{"user_id", p_member}, {"rank", p_rank}}));
    }
    int Join(const Value& p_guild) { return Ask("join", Value::Of({{"team_id", p_guild}})); }
    int Found(const std::string& p_name, const Value& p_more = Value::NewDictionary())
    {
        Value body = Value::Of({{"name", p_name}, {"banner", 1}, {"symbol", 2}, {"language", "english"}, {"complete_with_premium", true}});
        for (const auto& [key, value] : p_more.Members())
            body.Set(key, value);
        return Ask("create", body);
    }
    /// The player's guild with its members; None without one.
    Value Guild() { return Send("GET", "session/get")["success"]["user"]["team"]; }
    /// The player's guild, and whether the player was dismissed, which the server tells only once.
    Value Status() { return Send("GET", "team/status")["success"]; }
    Value Money() { return Send("GET", "user/money-get")["success"]["money"]; }
    Value List(std::string_view p_list, const Value& p_body = Value::NewDictionary())
    {
        return Send("GET", "team/" + std::string(p_list), p_body)["success"][p_list == "requesters" ? "users" : "teams"];
    }
    std::string RankOf(const std::string& p_member)
    {
        for (const Value& member : Guild()["members"].Items())
            if (member["id"].AsText() == p_member)
                return member["rank"].AsText();
        return "";
    }

    /// Sends a request to the chat. Returns its answer, the HTTP status of a refusal, or 0 without a reply.
    Value Chat(const std::string& p_operation, const Value& p_data = Value::NewDictionary())
    {
        const auto reply = m_http.Post("/chat/" + p_operation, {{"X_API_TOKEN", m_token}}, WriteJson(p_data), "application/json");
        return reply && reply->status == 200 ? ReadJson(reply->body).m_value : Value(reply ? reply->status : 0);
    }
    /// Writes into the room. Returns the HTTP status of a refusal, else 0.
    int Say(const Value& p_room, const std::string& p_text, const std::string& p_data = {})
    {
        return Chat("send", Value::Of({{"channel", p_room}, {"text", p_text}, {"data", p_data}})).AsInt();
    }
    /// The messages of the room, the newest first: "Bert: Thank you | Ada: Hello".
    std::string History(const Value& p_room, int p_most = 100)
    {
        std::string lines;
        for (const Value& message : Chat("history", Value::Of({{"channel", p_room}, {"most", p_most}}))["messages"].Items())
            lines += (lines.empty() ? "" : " | ") + message["sender"].AsText() + ": " + message["text"].AsText();
        return lines;
    }

    std::string m_id;
};

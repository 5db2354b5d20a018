// How long it takes to read a reply of 200 kB, and to hand out its parts.
#include "engine/object/Json.h"
#include "net/ParseManager.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace
{
constexpr std::size_t kSize = 200'000;

/// A reply with these parts, 200 kB in all.
std::string MakeReply(const std::vector<std::string>& p_names)
{
    std::string reply = "[";
    for (const std::string& name : p_names)
    {
        // The reply is longer than its opening bracket from the second part on, and then a comma
        // is due. Doubled braces stand for single ones in fmt.
        reply += fmt::format(R"({}{{"success":{{"{}":[)", reply.size() > 1 ? "," : "", name);
        // The parts share the size evenly: with 14 names each gets 200000 / 14 = 14285 bytes. The
        // loop stops after the item that reaches the end, so a part can run slightly over.
        const std::size_t end = reply.size() + kSize / p_names.size();
        // The padding to five digits keeps completed_at ten digits long, whatever the item's
        // number.
        for (int i = 0; reply.size() < end; ++i)
            reply += fmt::format(R"({}{{"name_key":"unit_{}","quantity":{},"new_unit_at":null,)"
                                 R"("evolutions":[{{"name_key":"armour_{}","completed_at":17000{:05}}}]}})",
                                 i > 0 ? "," : "", i, i % 30, i, i);
        reply += "]}}";
    }
    return reply + "]";
}

void SignInReply(benchmark::State& p_state)
{
    const std::vector<std::string> names = {
        "session_get",   "heroes_get",     "troops_get", "camps_get",   "mines_get",     "storages_get",   "army_get",
        "world_map_get", "mission_status", "league_get", "replays_get", "event_log_get", "user_money_get", "news"};
    const std::string reply = MakeReply(names);
    // Each handler adds the member count of what it is given. One member per part is expected,
    // which makes 14 for each round.
    std::size_t members = 0;
    RequestHandlers handlers;
    for (const std::string& name : names)
        handlers[name] = [&](const Value& p_reply, bool) { members += p_reply.Size(); };
    const Quorvel::ParseManager manager;
    // Reading the text is inside the loop, so the time covers the JSON reader as well as the
    // handing out. Building the reply and the handlers is not measured.
    for (auto _ : p_state)
        manager.ParseBatching(ReadJson(reply).m_value, names, handlers);
    if (members != names.size() * static_cast<std::size_t>(p_state.iterations()))
        p_state.SkipWithError("a part of the reply was lost");
    p_state.SetBytesProcessed(static_cast<std::int64_t>(reply.size()) * p_state.iterations());
}
} // namespace

BENCHMARK(SignInReply)->Name("wire/sign_in_reply")->Unit(benchmark::kMillisecond);

// What a new message costs while the player looks at a full room: from the service's word to the drawn picture. A frame without
// news beside it shows what the picture itself takes.
#include "app/popups/CampVisit.h"
#include "core/util/Utils.h"
#include "engine/render/Graphics.h"
#include "session/SessionState.h"
#include "social/Guild.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/FakeChatService.h"
#include "social/chat/GameChat.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

namespace
{
class EveningInTheGuild : private CampVisit
{
public:
    /// Messages in the room, and whether one more comes in each frame.
    template <int Messages, bool IsTalking>
    static void Measure(benchmark::State& p_state)
    {
        const auto chat = FakeChatService::Install();
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Graphics::Open("Benchmark", 1280, 720))
            return p_state.SkipWithError("no graphics driver");
        {
            EveningInTheGuild evening;
            evening.Open(*chat, Messages);
            for (auto _ : p_state)
            {
                if (IsTalking)
                    chat->Say("guild", "Bert", "Who left the sheep in the hero's tent? They have eaten the map, and half of the flag.");
                evening.Frame();
            }
        }
        ChatService::Use(nullptr);
    }

private:
    void TestBody() override {}

    void Open(FakeChatService& p_chat, int p_messages)
    {
        p_chat.AddRoom("guild", false);
        for (int i = 0; i < p_messages; ++i)
            p_chat.Add({ChatMessage::Kind::User, {}, 0, "guild", "Sheep number " + std::to_string(i), {}, "bert", "Bert"});
        const Value guild = Value::Of({{"id", "1"}, {"name", "Lanterns"}, {"banner", 0}, {"symbol", 0}, {"chat_channel_url", "guild"}});
        Session::UserCurrent()->SetGuild(Guild::ParseGuild(guild, true));
        GameChat::currentChatType = ChatType::GuildChatType;
        ChatSystem::DisplayChat(ChatType::GuildChatType);
        Live(2);
    }
    void Frame()
    {
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        glFinish();
    }
};
BENCHMARK(EveningInTheGuild::Measure<100, true>)->Name("chat/message")->Unit(benchmark::kMillisecond)->Iterations(200);
BENCHMARK(EveningInTheGuild::Measure<100, false>)->Name("chat/silence_100")->Unit(benchmark::kMillisecond)->Iterations(200);
BENCHMARK(EveningInTheGuild::Measure<10, false>)->Name("chat/silence_10")->Unit(benchmark::kMillisecond)->Iterations(200);
} // namespace

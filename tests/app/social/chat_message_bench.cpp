// A frame of the chat in front of the camp, drawn to the last pixel. A new message in a full room costs "message" minus "silence".
// Scrolling should cost the same with 100 messages as with 10.
#include "app/popups/CampVisit.h"
#include "core/util/Utils.h"
#include "engine/render/Graphics.h"
#include "engine/ui/text/Text.h"
#include "session/SessionState.h"
#include "social/Guild.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/FakeChatService.h"
#include "social/chat/GameChat.h"
#include "social/chat/MessageCellDisplay.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <fmt/format.h>

namespace
{
// Measure builds one of these by hand around the timed loop, so the room is filled and opened once
// and only the chosen action and the drawing of a frame are timed. The fixture runs without a test
// runner, which is why TestBody has nothing to do.
class EveningInTheGuild : private CampVisit
{
public:
    enum class Action
    {
        None,
        Talk,   ///< one more message in each frame
        Scroll, ///< by a quarter of a message in each frame
    };

    template <int Messages, Action Does>
    static void Measure(benchmark::State& p_state)
    {
        const auto chat = FakeChatService::Install();
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Graphics::Open("Benchmark", 1280, 720))
            return p_state.SkipWithError("no graphics driver");
        {
            // The inner block ends the visit, and with it the open chat, before the chat service
            // is taken away below.
            EveningInTheGuild evening;
            evening.Open(*chat, Messages);
            // The room already holds numbers 0 to Messages - 1, so with 100 messages the first new
            // one is number 100.
            int sheep = Messages;
            for (auto _ : p_state)
            {
                if (Does == Action::Talk)
                    chat->Say("guild", "Bert", fmt::format("Sheep number {} has eaten the map, and half of the flag.", sheep++));
                if (Does == Action::Scroll)
                    evening.Scroll();
                evening.Draw();
            }
            p_state.SetLabel(evening.Seen());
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
        // The channel must carry the name of the room that was filled above, or the guild chat
        // would look for its messages elsewhere.
        const Value guild = Value::Of({{"id", "1"}, {"name", "Lanterns"}, {"banner", 0}, {"symbol", 0}, {"chat_channel_url", "guild"}});
        Session::UserCurrent()->SetGuild(Guild::ParseGuild(guild, true));
        GameChat::currentChatType = ChatType::GuildChatType;
        ChatSystem::DisplayChat(ChatType::GuildChatType);
        Live(2);
    }
    /// The beginning of a message on the screen, or why there is none; the benchmark prints it.
    static std::string Seen()
    {
        SceneObject* const popup = PopupSystem::CurrentPopup();
        if (!popup)
            return "the chat is closed";
        const auto* const cell = popup->GetComponentInChildren<MessageCellDisplay>();
        return cell ? cell->Message->m_text.substr(0, 16) : "the room is empty";
    }
    void Scroll()
    {
        RectTransform& content = *PopupSystem::CurrentPopup()->GetComponent<GameChat>()->m_tableManager->m_contentRectTransform;
        const float place = content.AnchoredPosition().y;
        // The content turns round at both ends. From 0 it goes down by 20 in each frame to -420,
        // the first place below -400, and then up to 0 again, so a round trip takes 42 frames.
        if (place < -400 || place >= 0)
            m_way = place < 0 ? 20.0f : -20.0f;
        content.SetAnchoredPosition({0, place + m_way});
    }
    void Draw()
    {
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        // OpenGL may only queue the drawing. Waiting for its end puts the cost of the pixels into
        // the frame that caused it.
        glFinish();
    }

    float m_way = 0;
};
using Action = EveningInTheGuild::Action;
BENCHMARK(EveningInTheGuild::Measure<100, Action::None>)->Name("chat/silence")->Unit(benchmark::kMillisecond)->Iterations(200);
// The room grows from 100 to 300 messages here. The fixed number of iterations keeps this growth,
// and so the average, comparable between runs.
BENCHMARK(EveningInTheGuild::Measure<100, Action::Talk>)->Name("chat/message")->Unit(benchmark::kMillisecond)->Iterations(200);
BENCHMARK(EveningInTheGuild::Measure<100, Action::Scroll>)->Name("chat/scroll_100")->Unit(benchmark::kMillisecond)->Iterations(200);
BENCHMARK(EveningInTheGuild::Measure<10, Action::Scroll>)->Name("chat/scroll_10")->Unit(benchmark::kMillisecond)->Iterations(200);
} // namespace

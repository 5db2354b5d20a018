// Every window of the camp can be read: on each kind of screen, in each language.
#include "app/GameFixture.h"
#include "app/popups/PopupExamples.h"
#include "app/popups/TextFaults.h"

#include <gmock/gmock.h>

namespace
{
class PopupsTest : public GameFixture
{
protected:
    PopupsTest()
    {
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(2);
    }
    ~PopupsTest() override { LanguageManager::Reset(); }

    struct Screen
    {
        const char* m_name;
        glm::ivec2 m_size;
    };
    inline static const std::vector<Screen> kScreens{{"phone", {2340, 1080}}, {"tablet", {2048, 1536}}, {"desktop", {1280, 720}}};

    /// Opens every window in every language, and looks.
    void ForEach(const std::function<void(const std::string& p_name)>& p_look)
    {
        for (const char* const language : {"English", "French", "Brazilian"})
        {
            LanguageManager::SetCustomLanguage(language, false);
            for (const auto& example : PopupExamples::All())
            {
                example.m_open();
                Live(0.5);
                p_look(fmt::format("{}-{}", example.m_name, language));
                PopupSystem::CloseAllPopups();
                Frame();
            }
        }
    }
    using LanguageManager = Quorvel::LanguageManager;
};

TEST_F(PopupsTest, EveryWindowCanBeReadOnEveryScreenInEveryLanguage)
{
    for (const Screen& screen : kScreens)
    {
        Graphics::SetSize(screen.m_size.x, screen.m_size.y);
        ForEach(
            [&](const std::string& p_name)
            {
                ASSERT_TRUE(PopupSystem::CurrentPopup()) << p_name << " did not open";
                EXPECT_THAT(TextFaults::In(*PopupSystem::CurrentPopup()), testing::IsEmpty()) << p_name << " on a " << screen.m_name;
            });
    }
}

/// For the eyes of people: writes a picture of each into the folder PICTURES. A window keeps its size, so SCREEN names one of the three.
TEST_F(PopupsTest, DISABLED_Pictures)
{
    const std::string folder = getenv("PICTURES"), name = getenv("SCREEN");
    const auto& screen = *std::ranges::find_if(kScreens, [&](const Screen& p_screen) { return p_screen.m_name == name; });
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ASSERT_TRUE(Graphics::Open("Popups", screen.m_size.x, screen.m_size.y));
    m_world->LoadScene("CampScene"); // its ground is painted only where somebody looks
    Live(2);
    ForEach(
        [&](const std::string& p_name)
        {
            Graphics::DrawFrame();
            EXPECT_TRUE(Graphics::SavePicture(fmt::format("{}/{}-{}.png", folder, p_name, name)));
        });
}
} // namespace

/*
 * Checks the stack of popups: which one is on top and active, what each way of closing does, and
 * which blur and events follow. Open shows a popup and clears all records, so a test sees only
 * what happens afterwards. Calls to a popup and its close actions go into one log, because their
 * order is part of what is checked. The stack, the blur and the key state are reached through
 * static calls, so the fixture cleans them up. The second half checks UIManager, whose parts hide
 * and return depending on popups, session state, world map and tutorial.
 */
#include "app/AllTypes.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "presentation/camera/RenderAndBlur.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/User.h"
#include "world/map/TinyWorldMap.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// Shared by the diaries and the close actions of all popups in a test, so that one list shows the
// order among them.
std::vector<std::string> s_log;

/// Writes down the calls that its popup gets from PopupSystem.
class Diary : public Component
{
public:
    void OnPopupFocus() { s_log.push_back(Name() + " focus"); }
    void OnPopupLoseFocus() { s_log.push_back(Name() + " covered"); }
    void OnPopupClose() { s_log.push_back(Name() + " closed"); }
    // Boost.Describe makes the methods known by name at run time. A new call that the diary should
    // record has to be listed here too.
    BOOST_DESCRIBE_CLASS(Diary, (Component), (OnPopupFocus, OnPopupLoseFocus, OnPopupClose), (), ())
};

class Counter : public Object,
                public Hears<Counter, PopupDisplayedEvent>
{
public:
    void HandleEvent(const PopupDisplayedEvent&) { ++m_count; }
    // Returns the count and starts again at zero, so each check covers the time since the last
    // one.
    int Take() { return std::exchange(m_count, 0); }
    int m_count = 0;
};

class PopupSystemTest : public testing::Test
{
protected:
    PopupSystemTest()
    {
        RegisterAllTypes();
        RegisterType<Diary>();
        RegisterType<RenderAndBlur>();
        // The blur has to exist before popups ask for one, since the tests read the mode back from
        // it.
        SceneObject::Create("Blur").AddComponent<RenderAndBlur>();
        NotificationSystem::Subscribe(m_events.get());
        s_log.clear();
    }
    ~PopupSystemTest() override
    {
        // Popups, world map and keys would otherwise reach into the next test.
        PopupSystem::CloseAllPopups();
        OpenWorldmap::DisplayWorldMap(false);
        Input::Reset();
    }

    /// Opens a popup, old enough for the back key, and clears what was written down.
    Popup& Open(const char* p_name, BlurMode p_blur = BlurMode::Normal, bool p_locked = false)
    {
        Popup& popup = SceneObject::Create(p_name).AddComponent<Popup>();
        popup.m_name = p_name;
        popup.Owner().AddComponent<Diary>();
        popup.OnClose.Add([name = std::string(p_name)] { s_log.push_back(name + " action"); });
        PopupSystem::ShowPopup(&popup.Owner(), p_blur, false, p_locked);
        // Popups ignore the back key when they are too new, and this frame makes them old enough.
        m_world.Frame(0.1);
        s_log.clear();
        m_events->Take();
        return popup;
    }
    void PressBack()
    {
        // Both ways of noticing the key are served: it is down in Input, and the event is
        // published. The key is not lifted again, so tests that go on after a press call
        // Input::Reset.
        Input::Feed({.m_kind = Input::Event::Kind::KeyDown, .m_id = static_cast<int>(Key::Escape)});
        Input::BeginFrame();
        NotificationSystem::Publish(BackButtonEvent());
    }
    std::string Top()
    {
        SceneObject* const top = PopupSystem::CurrentPopup();
        // An empty name means that no popup is open.
        return top ? top->Name() : "";
    }

    World m_world;
    std::shared_ptr<Counter> m_events = std::make_shared<Counter>();
};
} // namespace

TEST_F(PopupSystemTest, OnlyTheTopIsActiveAndItsBlurCounts)
{
    Popup& a = Open("a");
    Popup& b = Open("b", BlurMode::Dark);
    EXPECT_FALSE(a.Owner().IsActive());
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
    b.Close();
    // The popup below gets the focus before the action of the closed one runs, so an action
    // already finds the new top in place.
    EXPECT_THAT(s_log, ElementsAre("b closed", "a focus", "b action"));
    EXPECT_TRUE(a.Owner().IsActive());
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Normal);
    a.Close();
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_EQ(m_events->Take(), 2);
}

TEST_F(PopupSystemTest, ClosingAllNotifiesEachPopupAndPublishesOneEvent)
{
    Open("a");
    Open("b");
    PopupSystem::CloseAllPopups();
    // Unlike Popup::Close, closing all runs the action of each popup before its close call. Popup
    // a gets the focus for a moment, although it closes next.
    EXPECT_THAT(s_log, ElementsAre("b action", "b closed", "a focus", "a action", "a closed"));
    EXPECT_EQ(m_events->Take(), 1);
    // The stack is empty now. Of these two calls just one publishes an event.
    PopupSystem::ClosePopup(true);
    PopupSystem::ClosePopup(false);
    EXPECT_EQ(m_events->Take(), 1);
}

TEST_F(PopupSystemTest, LockedPopupsStayWhenAllClose)
{
    Open("a");
    Popup& below = Open("below", BlurMode::Desaturate, true);
    // This action opens a popup in the middle of the closing. It must not survive, which shows
    // below when "below" and then nothing follows "locked".
    Open("b").OnClose.Add([&] { PopupSystem::ShowPopup(&SceneObject::Create("late"), BlurMode::Normal, false, false); });
    Popup& locked = Open("locked", BlurMode::Dark, true);
    Open("c");
    PopupSystem::CloseAllPopups();
    EXPECT_EQ(Top(), "locked");
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
    // It was covered by c and therefore switched off, so it has to be switched on again as the new
    // top.
    EXPECT_TRUE(locked.Owner().IsActive());
    locked.ForceClose();
    EXPECT_EQ(Top(), "below");
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Desaturate);
    below.ForceClose();
    EXPECT_EQ(Top(), "");
}

TEST_F(PopupSystemTest, TheBackKeyClosesPopupsThatAreUnlockedAndOldEnough)
{
    Open("a");
    Popup& locked = Open("locked", BlurMode::Dark, true);
    Open("b");
    // Shown without Open, so no frame has passed and the popup is too new for the back key.
    Popup& fresh = SceneObject::Create("fresh").AddComponent<Popup>();
    PopupSystem::ShowPopup(&fresh.Owner(), BlurMode::Normal, false, false);
    PressBack();
    EXPECT_EQ(Top(), "fresh");
    fresh.Close();
    // Popup b was directly below and has gone: the key closed it although the fresh popup covered
    // it. The locked one stayed.
    EXPECT_EQ(Top(), "locked");
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
    // None of these three may close a locked popup. The frame of 0.2 seconds is longer than the
    // delay of 0.1, so the delayed call has had its chance too.
    locked.Close();
    locked.CloseAll();
    locked.CloseAfterDelay(0.1f);
    m_world.Frame(0.2);
    EXPECT_EQ(Top(), "locked");
    locked.ForceClose();
    // Nothing is left, so a, the lowest one, has been closed along the way.
    EXPECT_EQ(Top(), "");
}

TEST_F(PopupSystemTest, EachWayToClose)
{
    struct Way
    {
        const char* m_name;
        std::function<void(Popup&)> m_close;
        // Whether it also closes a locked popup, whether the close action runs, and whether the
        // blur ends.
        bool m_closesLocked, m_runsAction, m_clearsBlur;
        const char* m_object; ///< what becomes of an object that was given to AddPopup
    };
    // Popup's own methods and the back key destroy the object. Most calls on PopupSystem switch it
    // off, so that its owner can show it again. Closing by name and RemovePopup run no action and
    // leave the blur on, and RemovePopup does not touch the object at all.
    const Way ways[] = {
        {"Popup::Close", [](Popup& p_popup) { p_popup.Close(); }, false, true, true, "destroyed"},
        {"back key", [this](Popup&) { PressBack(); }, false, true, true, "destroyed"},
        {"Popup::ForceClose", [](Popup& p_popup) { p_popup.ForceClose(); }, true, true, true, "destroyed"},
        {"ClosePopup(notify)", [](Popup&) { PopupSystem::ClosePopup(true); }, true, true, true, "switched off"},
        {"ClosePopup(object)", [](Popup& p_popup) { PopupSystem::ClosePopup(p_popup.Owner()); }, true, true, true, "switched off"},
        {"CloseAllPopups", [](Popup&) { PopupSystem::CloseAllPopups(); }, false, true, true, "switched off"},
        {"ClosePopup(name)", [](Popup&) { PopupSystem::ClosePopup("a"); }, true, false, false, "destroyed"},
        {"RemovePopup", [](Popup& p_popup) { PopupSystem::RemovePopup(&p_popup.Owner()); }, true, false, false, "left alone"}};
    for (const Way& way : ways)
    {
        SCOPED_TRACE(way.m_name);
        for (const bool isLocked : {true, false})
        {
            const Ref<Popup> popup = SceneObject::Create("a").AddComponent<Popup>();
            popup->m_name = "a";
            popup->OnClose.Add([] { s_log.push_back("action"); });
            PopupSystem::AddPopup(popup->Owner(), BlurMode::Dark);
            // Set by hand, because AddPopup is not told whether the popup is locked.
            popup->m_disableCancel = isLocked;
            m_world.Frame(0.1);
            s_log.clear();
            way.m_close(*popup);
            // The back key is still down after its round and has to be lifted before the next one.
            Input::Reset();
            // For the back key and a locked popup both parts are false: the popup has to stay, its
            // action must not run and the blur must remain dark.
            const bool isClosed = !isLocked || way.m_closesLocked;
            EXPECT_EQ(PopupSystem::DisplayingPopup(), !isClosed);
            EXPECT_EQ(s_log.size(), isClosed && way.m_runsAction ? 1u : 0u);
            EXPECT_EQ(RenderAndBlur::Mode(), isClosed && way.m_clearsBlur ? BlurMode::NoBlur : BlurMode::Dark);
            if (isClosed)
                EXPECT_STREQ(!popup ? "destroyed" : popup->Owner().IsActive() ? "left alone" : "switched off", way.m_object);
            // Whatever is left over would still be displayed in the next round. After closing by
            // name the blur stays dark, which does no harm since each round asks for the dark blur
            // again.
            if (popup)
                popup->ForceClose();
        }
    }
}

TEST_F(PopupSystemTest, TheBackKeyHidesACardThatItsWindowShowsAgain)
{
    Popup& window = Open("window");
    const auto addCard = [&](bool p_isPart)
    {
        Popup& card = SceneObject::Create("card").AddComponent<Popup>();
        // The card is a child of the window and is never given to PopupSystem, so the window
        // remains the top of the stack.
        card.Owner().SetParent(&window.Owner(), false);
        card.m_isPartOfWindow = p_isPart;
        m_world.Frame(0.1);
        PressBack();
        Input::Reset();
        return Ref<Popup>(card);
    };
    const Ref<Popup> part = addCard(true), guest = addCard(false);
    ASSERT_TRUE(part);
    // A part of the window is only switched off, so that the window can show it again. The guest
    // is destroyed. In both cases the press is used up by the card and the window stays open.
    EXPECT_FALSE(part->Owner().IsActive());
    EXPECT_FALSE(guest) << "whoever opened it hears that it has gone";
    EXPECT_EQ(Top(), "window");
}

TEST_F(PopupSystemTest, ACoveredPopupClosesAlone)
{
    Popup& a = Open("a");
    Popup& b = Open("b", BlurMode::Dark);
    a.Close();
    // The second call must do nothing: there is one action in the log and one event in all.
    a.Close();
    // There is no focus entry, because b was on top before and still is.
    EXPECT_THAT(s_log, ElementsAre("a closed", "a action"));
    EXPECT_TRUE(a.IsDestroyed());
    EXPECT_TRUE(b.Owner().IsActive());
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
    EXPECT_EQ(m_events->Take(), 1);
}

TEST_F(PopupSystemTest, ClosingByNameSkipsTheActionAndKeepsTheBlur)
{
    const Ref<Popup> a = Open("a"), twin = Open("a", BlurMode::Dark);
    PopupSystem::ClosePopup("a");
    // Of two popups with one name the older goes first, even though the other one covers it.
    EXPECT_FALSE(a);
    EXPECT_TRUE(twin);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("a"));
    PopupSystem::ClosePopup("a");
    // Nothing of that name is left, so this call publishes nothing and the count stays at two.
    PopupSystem::ClosePopup("a");
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
    EXPECT_EQ(m_events->Take(), 2);
    // Neither a close call nor an action was written down for the two popups.
    EXPECT_THAT(s_log, ElementsAre("a focus"));
}

TEST_F(PopupSystemTest, AnAddedPopupIsShownAgainAndAgain)
{
    Popup& a = Open("a");
    // A popup given to ShowPopup is destroyed when it closes. That must not carry over to the one
    // given to AddPopup afterwards.
    a.ForceClose();
    s_log.clear();
    Popup& kept = SceneObject::Create("kept").AddComponent<Popup>();
    kept.OnClose.Add([] { s_log.push_back("action"); });
    for (int i = 0; i < 2; ++i)
    {
        PopupSystem::AddPopup(kept.Owner(), BlurMode::Normal);
        EXPECT_TRUE(kept.Owner().IsActive());
        PopupSystem::ClosePopup(true);
        EXPECT_FALSE(kept.Owner().IsActive());
        EXPECT_FALSE(kept.IsDestroyed());
    }
    EXPECT_THAT(s_log, ElementsAre("action", "action"));
}

TEST_F(PopupSystemTest, AnErrorOfAReceiverStopsNeitherTheOthersNorTheClosing)
{
    LogCapture log;
    for (const bool isForced : {false, true})
    {
        Popup& a = Open("a");
        // Removes the action that Open has added, so that the failing one comes first and the
        // second has to run in spite of it.
        a.OnClose.RemoveListeners();
        a.OnClose.Add([] { throw std::runtime_error("no close action"); });
        a.OnClose.Add([] { s_log.push_back("second action"); });
        if (isForced)
            a.ForceClose();
        else
            PopupSystem::ClosePopup(true);
        EXPECT_TRUE(a.IsDestroyed());
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);
        EXPECT_EQ(std::ranges::count(s_log, "second action"), 1);
        EXPECT_EQ(std::ranges::count(s_log, "a closed"), 1);
    }
    // One line for each round: the error is written to the log and not passed on to whoever closes
    // the popup.
    EXPECT_EQ(log.Count("no close action"), 2);
}

TEST_F(PopupSystemTest, AKeptPopupThatIsShownAloneClosesWithItsAction)
{
    Popup& kept = Open("kept");
    PopupSystem::RemovePopup(&kept.Owner());
    PopupSystem::AddPopup(kept.Owner(), BlurMode::Normal);
    // The popup is already in the stack when it is shown again. The log is cleared after that, so
    // it holds the closing alone.
    PopupSystem::ShowPopup(&kept.Owner(), BlurMode::Normal, true, false);
    s_log.clear();
    PopupSystem::ClosePopup(true);
    EXPECT_THAT(s_log, ElementsAre("kept action", "kept closed"));
}

TEST_F(PopupSystemTest, TheBackKeyLeavesClosedPopupsAlone)
{
    Popup& kept = Open("kept");
    PopupSystem::RemovePopup(&kept.Owner());
    PopupSystem::AddPopup(kept.Owner(), BlurMode::Normal);
    // This just switches an added popup off. It still exists, and the back key must not destroy it
    // while it is closed.
    PopupSystem::ClosePopup(true);
    PressBack();
    EXPECT_FALSE(kept.IsDestroyed());
}

TEST_F(PopupSystemTest, APopupOlderThanTheBlurIsBlurredToo)
{
    Open("a", BlurMode::Dark);
    // The new blur knows nothing of the open popup at first. One frame later it has taken over the
    // mode of the popup on top.
    SceneObject::Create("Blur of the next scene").AddComponent<RenderAndBlur>();
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);
    m_world.Frame(0.1);
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Dark);
}

TEST_F(PopupSystemTest, PopupsMayOpenOthersWhileTheyClose)
{
    Popup& a = Open("a");
    a.OnClose.Add(
        [&]
        {
            // The new popup is shown while the old one is still closing. The rest of the closing
            // must not take its place, its blur or its active state away.
            Popup& next = SceneObject::Create("next").AddComponent<Popup>();
            PopupSystem::ShowPopup(&next.Owner(), BlurMode::Desaturate, false, false);
        });
    PopupSystem::ClosePopup(true);
    EXPECT_EQ(Top(), "next");
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::Desaturate);
    EXPECT_TRUE(PopupSystem::CurrentPopup()->IsActive());
}

TEST_F(PopupSystemTest, DestroyedPopupsDropOut)
{
    Popup& a = Open("a");
    Popup& b = Open("b");
    Destroy(&b.Owner());
    // LastPopup becomes null and does not fall back to a, while CurrentPopup does find a.
    EXPECT_EQ(PopupSystem::LastPopup(), nullptr);
    EXPECT_EQ(Top(), "a");
    EXPECT_TRUE(PopupSystem::DisplayingBlockingPopup());
    // A popup that allows zooming is still displayed but no longer counts as blocking.
    a.m_enableZoom = true;
    EXPECT_FALSE(PopupSystem::DisplayingBlockingPopup());
}

TEST_F(PopupSystemTest, ADestroyedPopupLeavesNoBlur)
{
    Popup& below = Open("below");
    Popup& top = Open("top");
    Destroy(&below.Owner());
    top.Close();
    // Nothing is left below the closed popup, as the lower one was destroyed, and so its blur must
    // not return.
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);

    // The popup is already destroyed. Showing it again must have no effect, least of all a blur
    // without a popup to close.
    PopupSystem::ShowPopup(&top.Owner(), BlurMode::Dark, false, false);
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);

    Popup& again = Open("again");
    // Showing an open popup again in this way ends with none displayed. The test of the kept popup
    // does the same with one from AddPopup, which stays open.
    PopupSystem::ShowPopup(&again.Owner(), BlurMode::Dark, true, false);
    EXPECT_EQ(RenderAndBlur::Mode(), BlurMode::NoBlur);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

// --- UIManager, which shows and hides parts of the interface ---

namespace
{
class UIManagerTest : public PopupSystemTest
{
protected:
    UIManagerTest()
    {
        // The part hides its own object, which is the hardest case, because it has to come back
        // while it is switched off itself.
        m_part.m_ObjectToHide = m_part.Owner();
        Session::SetState(UserState::EditingActive);
    }
    ~UIManagerTest() override { Session::SetState(UserState::PlayingActive); }
    bool Shown()
    {
        // Updates directly instead of waiting for an event, so a test can change a field and ask
        // again.
        m_part.UpdateDisplay();
        return m_part.Owner().IsActive();
    }
    UIManager& m_part = SceneObject::Create("Part").AddComponent<UIManager>();
};
} // namespace

TEST_F(UIManagerTest, ComesBackAfterHidingItself)
{
    // The part gets a frame before any popup opens. After that it has to follow popups by itself,
    // as this test never calls UpdateDisplay.
    m_world.Frame(0.1);
    Popup& popup = Open("a");
    EXPECT_FALSE(m_part.Owner().IsActive());
    popup.Close();
    EXPECT_TRUE(m_part.Owner().IsActive());
}

TEST_F(UIManagerTest, ShowsInItsStates)
{
    // The states listed here are those in which the part is shown. An empty list means every
    // state, but m_forceHideUserState still hides it.
    m_part.m_ignoredUserState = UserState::EditingActive | UserState::EditingPassive;
    EXPECT_TRUE(Shown());
    Session::SetState(UserState::WatchingReplay);
    EXPECT_FALSE(Shown());
    m_part.m_ignoredUserState = {};
    EXPECT_TRUE(Shown());
    m_part.m_forceHideUserState = UserState::WatchingReplay;
    EXPECT_FALSE(Shown());
}

TEST_F(UIManagerTest, PopupsSayWhichCategoriesTheyHide)
{
    Popup& popup = Open("a");
    popup.m_hideMenuCategory = MenuCategory::ChatButton | MenuCategory::GuildBar;
    // The part has no category set yet and is hidden, although the popup names two particular
    // ones. With a category that the popup does not name, it is shown.
    EXPECT_FALSE(Shown());
    m_part.m_category = MenuCategory::ResourcesBar;
    EXPECT_TRUE(Shown());
    m_part.m_category = MenuCategory::ChatButton;
    EXPECT_FALSE(Shown());
    popup.m_hideMenuCategory = MenuCategory::All;
    m_part.m_category = MenuCategory::ResourcesBar;
    EXPECT_FALSE(Shown());
}

TEST_F(UIManagerTest, TheWorldMapHidesWhatDoesNotBelongToIt)
{
    AddTinyWorldMap();
    // Such a part needs the open map. Without the flag it is hidden while the map is open, unless
    // m_ignoreWorldMap is set, and m_neverWorldMap wins over that.
    m_part.m_onlyWorldMap = true;
    EXPECT_FALSE(Shown());
    OpenWorldmap::DisplayWorldMap(true);
    EXPECT_TRUE(Shown());
    m_part.m_onlyWorldMap = false;
    EXPECT_FALSE(Shown());
    m_part.m_ignoreWorldMap = true;
    EXPECT_TRUE(Shown());
    m_part.m_neverWorldMap = true;
    EXPECT_FALSE(Shown());
}

TEST_F(UIManagerTest, WaitsForTheTutorialAndTheOwnersTest)
{
    // The part appears as soon as the tutorial reaches this very step, and is hidden at the
    // earlier one.
    m_part.m_hideUntilTutorialState = TutorialState::Step10_CampaignTroop;
    Session::UserCurrent()->SetTutoState(TutorialState::Step06_WatchingReplay);
    EXPECT_FALSE(Shown());
    Session::UserCurrent()->SetTutoState(TutorialState::Step10_CampaignTroop);
    EXPECT_TRUE(Shown());
    // The owner's test can hide a part that everything else would show. An empty function counts
    // as no test, as the next case relies on.
    m_part.m_checkAppearanceMethod = [] { return false; };
    EXPECT_FALSE(Shown());
    m_part.m_checkAppearanceMethod = {};
    m_part.m_forceHide = true;
    EXPECT_FALSE(Shown());
}

/*
 * Checks in which order input events reach their controllers, what a claim changes, and what the
 * interface keeps from the map. Listeners of different priorities write their numbers into one
 * string of the fixture. The first tests send an event straight into InputSystem with Press, the
 * others let touches run through whole frames. Press, release and drag all write the same number,
 * so the string counts events without telling their kind.
 */
#include "presentation/input/InputSystem.h"

#include "presentation/MapFixture.h"

namespace
{
/// Writes down its number for each event: "3", or "(3)" when the event is claimed. Then calls m_act.
class Listener : public Object,
                 public IInputController
{
public:
    Listener(std::string& p_heard, int p_name) : m_heard(p_heard), m_name(p_name) {}

    // A listener that returns true here is also called for events that happen over the interface.
    bool PassThrowUI() const override { return m_overInterface; }
    void OnPointerDown(bool p_claimed) override { Hear(p_claimed); }
    void OnPointerUp(bool p_claimed) override { Hear(p_claimed); }
    void OnDrag(bool p_claimed, const glm::vec3&) override { Hear(p_claimed); }

    std::function<void()> m_act = [] {};
    bool m_overInterface = false;

private:
    void Hear(bool p_claimed)
    {
        // The number is written before m_act runs, so a listener that claims the event appears
        // without brackets itself, and those called after it appear with them.
        m_heard += p_claimed ? "(" + std::to_string(m_name) + ")" : std::to_string(m_name);
        const auto act = m_act; // a copy, because the call may change m_act
        act();
    }
    std::string& m_heard;
    int m_name;
};

class InputSystemTest : public MapFixture
{
protected:
    InputSystemTest() { OpenMap({1280, 720}); }

    // The caller has to keep the returned pointer, because a listener that is destroyed is no
    // longer called.
    std::shared_ptr<Listener> Listen(int p_name, InputPriority p_priority)
    {
        auto listener = std::make_shared<Listener>(m_heard, p_name);
        InputSystem::AddController(*listener, p_priority);
        return listener;
    }
    std::string Press()
    {
        InputSystem::UpdateInput(InputType::PointerDown, m_overInterface);
        return std::exchange(m_heard, {});
    }

    std::string m_heard;
    bool m_overInterface = false;
};

TEST_F(InputSystemTest, CallsControllersByPriorityAndMarksClaimedEvents)
{
    const auto last = Listen(1, InputPriority::Lowest);
    const auto middle = Listen(2, InputPriority::Normal);
    const auto other = Listen(3, InputPriority::Normal);
    const auto first = Listen(4, InputPriority::Highest);
    // Two listeners of the same priority are called in the order in which they were added, so 2
    // comes before 3.
    EXPECT_EQ(Press(), "4231");
    middle->m_act = [] { InputSystem::Claim(); };
    // A claim does not stop the event. The later listeners are still called and are told that it
    // is taken.
    EXPECT_EQ(Press(), "42(3)(1)");
    m_overInterface = true;
    other->m_overInterface = true;
    // Listener 2 is skipped here and claims nothing. The missing brackets also show that the claim
    // of the press before has not lasted.
    EXPECT_EQ(Press(), "3");
}

TEST_F(InputSystemTest, ControllersMayComeAndGoWhileOneIsCalled)
{
    const auto leaving = Listen(1, InputPriority::Low);
    auto ending = Listen(2, InputPriority::Low);
    const auto first = Listen(3, InputPriority::Normal);
    // Declared outside the action, so that the new listeners outlive it and are there for the
    // second press.
    std::vector<std::shared_ptr<Listener>> more;
    first->m_act = [&]
    {
        // The action removes itself, so that the second press does not add listeners again.
        first->m_act = [] {};
        InputSystem::RemoveController(*leaving);
        ending = nullptr;
        more = {Listen(4, InputPriority::Normal), Listen(5, InputPriority::VeryLow)};
    };
    // Listener 1 was removed but still hears the event that is under way, while the destroyed 2 is
    // left out at once. Of the new ones, 5 has a priority whose turn is still to come and is
    // called. Listener 4 shares the priority of the running listener and has to wait for the next
    // press.
    EXPECT_EQ(Press(), "315");
    EXPECT_EQ(Press(), "345");
}

TEST_F(InputSystemTest, PressesOnTheInterfaceDoNotReachTheMap)
{
    ShowBar();
    const auto listener = Listen(1, InputPriority::Normal);
    Down(0, 1, {0.5f, 0.8f});
    Up(0.1, 1, {0.5f, 0.8f});
    Play(0.2);
    EXPECT_EQ(m_heard, "");
    Down(0, 1, {0.1f, 0.1f});
    Up(0.1, 1, {0.1f, 0.1f});
    Play(0.2);
    // One number for the press and one for the release. The finger does not move, so no drag comes
    // between them.
    EXPECT_EQ(m_heard, "11");
}

/// An incoming call ends all touches at once. Fingers that are gone must not keep holding a squad.
TEST_F(InputSystemTest, ThreeFingersThatLeaveAtOnceLetGo)
{
    const auto holder = Listen(1, InputPriority::Normal);
    for (const auto kind : {Input::Event::Kind::TouchDown, Input::Event::Kind::TouchCancel})
    {
        // The text is emptied before each round, so what is checked below comes from the
        // cancelling alone. Three fingers that end in one frame make one event.
        m_heard.clear();
        for (const int finger : {1, 2, 3})
            Input::Feed({kind, finger, {300 * finger, 300}, 0, {}});
        Frames(1);
    }
    EXPECT_EQ(m_heard, "1");
}

/// The window that asks for the player's name opens by itself, with its text field selected.
TEST_F(InputSystemTest, ATextFieldThatIsSelectedDuringAPressKeepsNothingHeld)
{
    const auto holder = Listen(1, InputPriority::High), other = Listen(2, InputPriority::Normal);
    // The holder also hears events over the interface, the other listener does not.
    holder->m_overInterface = true;
    Down(0, 1, {0.1f, 0.1f});
    Play(0.1);
    EXPECT_EQ(std::exchange(m_heard, {}), "12");
    EventSystem::Select(&SceneObject::Create("Field"));
    Slide(0, 0.1, 1, {0.1f, 0.1f}, {0.4f, 0.4f});
    Up(0.2, 1, {0.4f, 0.4f});
    Play(0.3);
    // The single number stands for the slide and the lift together: no drags were passed on, the
    // holder heard one last event, and the other listener heard none.
    EXPECT_EQ(m_heard, "1");
}
} // namespace

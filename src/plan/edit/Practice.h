#pragma once
// Two buttons of the plan editor: the player tests a plan in a battle against it, or challenges the guild to beat it.
#include "engine/object/Component.h"

class Practice : public Component
{
public:
    // Each may be absent.
    Ref<SceneObject> m_practiceButton;
    Ref<SceneObject> m_challengeButton;

    void Start() override;
    void Update() override; ///< shows the challenge's button as soon as the server has given a new plan its id

    /// Whether the guild has a chat, and the plan has squads and is known to the server.
    bool CanChallenge() const;
    // Bound to the buttons.
    void StartPractice();
    void ShareChallenge();

private:
    void SendChallenge();

    BOOST_DESCRIBE_CLASS(Practice, (Component), (m_practiceButton, m_challengeButton, StartPractice, ShareChallenge, SendChallenge), (), ())
};

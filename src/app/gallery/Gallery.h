#pragma once
// The buttons of the gallery scene: popups and the two sound switches. The scene shows the interface's widgets, the models and a walking
// crowd, to check how the game looks.
#include "engine/object/Component.h"

class Toggle;

class Gallery : public Component
{
public:
    Ref<Toggle> m_music, m_sounds;

    void Awake() override;
    void Start() override;
    void Update() override;

    void ShowInformation();
    /// Opens a popup whose answer opens another one.
    void ShowQuestion();
    /// Opens one popup on top of another.
    void ShowBoth();
    void SetMusic(bool p_on);
    void SetSounds(bool p_on);

private:
    BOOST_DESCRIBE_CLASS(Gallery, (Component), (m_music, m_sounds, ShowInformation, ShowQuestion, ShowBoth, SetMusic, SetSounds), (), ())
};

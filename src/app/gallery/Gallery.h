#pragma once
// The controls of the gallery scene: popups, the two sound switches and the back key. The scene shows the interface's widgets, the models
// and a walking crowd, to check how the game looks.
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
    /// Opens a question whose "yes" opens another popup.
    void ShowQuestion();
    /// Opens one popup on top of another.
    void ShowBoth();
    void SetMusic(bool p_on);
    void SetSounds(bool p_on);

private:
    BOOST_DESCRIBE_CLASS(Gallery, (Component), (m_music, m_sounds, ShowInformation, ShowQuestion, ShowBoth, SetMusic, SetSounds), (), ())
};

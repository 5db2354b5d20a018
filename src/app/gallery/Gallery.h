#pragma once
// What the buttons of the gallery scene do: pages, popups and the two sound switches. The scene shows the interface's
// widgets, the models and a walking crowd, so that everybody sees at one glance how the game looks.
#include "engine/object/Component.h"

#include <vector>

class Button;
class Toggle;

class Gallery : public Component
{
public:
    std::vector<Ref<Button>> m_tabs; ///< the one of the shown page is switched off
    std::vector<Ref<SceneObject>> m_pages;
    Ref<Toggle> m_music, m_sounds;

    void Awake() override;
    void Start() override;
    void Update() override;

    void ShowPage(int p_page);
    void ShowInformation();
    /// Its answer is confirmed by another popup.
    void ShowQuestion();
    /// One popup over the other.
    void ShowBoth();
    void SetMusic(bool p_on);
    void SetSounds(bool p_on);

private:
    BOOST_DESCRIBE_CLASS(Gallery, (Component),
                         (m_tabs, m_pages, m_music, m_sounds, ShowPage, ShowInformation, ShowQuestion, ShowBoth, SetMusic, SetSounds), (),
                         ())
};

#pragma once
// The button that leads back to the camp from the world map or the plan editor. Its badge on the map shows what the player can build next,
// or the hero shop while its lesson is due.
#include "engine/object/Component.h"

class Image;
class Sprite;

class OpenCamp : public Component
{
public:
    static inline bool m_disabled = false; ///< keeps the player on the map during the tutorial's step Step07_BackToCamp

    // Both are optional.
    Ref<SceneObject> m_lastUnlockButton; ///< the badge
    Ref<Image> m_lastUnlockImage;

    void Start() override { UpdateDisplay(); }

    void UpdateDisplay();
    // Called by buttons.
    void Open();
    void OpenInfo(); ///< the player's card in the league

private:
    BOOST_DESCRIBE_CLASS(OpenCamp, (Component), (m_lastUnlockButton, m_lastUnlockImage, Open, OpenInfo), (), ())
};

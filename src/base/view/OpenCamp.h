#pragma once
// The world map's button that leads back to the camp. Its badge shows what the player can build there next, or the hero shop while a lesson
// of it is due.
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

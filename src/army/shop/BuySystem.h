#pragma once
// Opens the hero shop. Belongs to the camp's scene.
//
// In two lessons of the campaign, the game gives the crystals for a hero, and the shop stays open until the player has chosen one.
#include "engine/object/Component.h"

#include <memory>

class BuySystem : public Component
{
public:
    std::shared_ptr<SceneObject> m_popupBuyHero; ///< its Popup must be named "hero_shop"

    void Awake() override { _instance = this; }

    /// Does nothing during the tutorial.
    static void OpenBuyHero();
    /// Closes the top popup.
    static void Close();

    /// Whether the shop opens with a lesson.
    static bool IsLessonDue();

private:
    static inline Ref<BuySystem> _instance;

    BOOST_DESCRIBE_CLASS(BuySystem, (Component), (m_popupBuyHero, Close), (), ())
};

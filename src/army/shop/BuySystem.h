#pragma once
// Opens the hero shop, from wherever a button asks for it. Stands in the scene of the camp.
//
// Twice in the campaign a lesson is due: the game gives the crystals for a hero, and the shop stays open until one is chosen.
#include "engine/object/Component.h"

#include <memory>

class BuySystem : public Component
{
public:
    std::shared_ptr<SceneObject> m_popupBuyHero; ///< named "hero_shop": the bank then keeps the crystals of the lesson

    void Awake() override { _instance = this; }

    /// Nothing during the tutorial.
    static void OpenBuyHero();
    /// Closes the popup on top.
    static void Close();

    /// Whether a lesson is due, and there is a hero to choose in it.
    static bool IsLessonDue();

private:
    static inline Ref<BuySystem> _instance;

    BOOST_DESCRIBE_CLASS(BuySystem, (Component), (m_popupBuyHero, Close), (), ())
};

#pragma once
// Updates what the player's mines produce, and publishes an event when one reaches the harvest threshold.
//
// Belongs to the first scene: there must never be two.
#include "engine/object/Component.h"

class FreemiumGenerator : public Component
{
public:
    void Awake() override;
    void Start() override;

private:
    Routine Produce();
    static void UpdateMines();

    BOOST_DESCRIBE_CLASS(FreemiumGenerator, (Component), (), (), ())
};

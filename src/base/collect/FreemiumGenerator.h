#pragma once
// Updates what the player's mines produce, and publishes an event when one has enough for a harvest.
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

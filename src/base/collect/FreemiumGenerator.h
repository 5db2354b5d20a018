#pragma once
// Lets all mines of the player produce, and tells when one has made enough for a harvest.
//
// Stands in the first scene, which is loaded only once: there must never be two.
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

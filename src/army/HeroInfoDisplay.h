#pragma once
// The part of the hero information popup that tells of a new hero. It shows nothing yet.
#include "engine/object/Component.h"

class HeroInfoDisplay : public Component
{
public:
    /// The popup becomes the announcement, named "UnlockHero".
    void Init() {}
};

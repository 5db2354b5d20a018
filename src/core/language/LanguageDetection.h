#pragma once
// Switches a device in Portuguese, if its country is Brazil or unknown, to the game's own "Brazilian" texts, as long as the player has not
// chosen a language. Stands in the first scene and decides anew at each start.
#include "engine/object/Component.h"

class LanguageDetection : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(LanguageDetection, (Component), (), (), ())
};

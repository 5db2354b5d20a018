#pragma once
// Completes a lesson of the tutorial as soon as its object starts.
#include "engine/object/Component.h"

#include <string>

class CompleteTutorial : public Component
{
public:
    std::string m_tutorialKey;

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(CompleteTutorial, (Component), (m_tutorialKey), (), ())
};

#pragma once
// The space key hides parts of the interface and shows them again, for screenshots.
#include "engine/object/Component.h"

#include <vector>

class DisableUI : public Component
{
public:
    std::vector<Ref<SceneObject>> Objects;

    void Update() override;

private:
    BOOST_DESCRIBE_CLASS(DisableUI, (Component), (Objects), (), ())
};

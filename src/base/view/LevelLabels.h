#pragma once
// Writes the level over every building of the scene that has an upgrade sign. Its own rectangle must fill the canvas.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class RectTransform;
class UpgradeDisplay;

class LevelLabels : public Component
{
public:
    std::shared_ptr<SceneObject> m_label; ///< template with a Text for the number

    void Start() override;
    void LateUpdate() override;

private:
    struct Label
    {
        Ref<UpgradeDisplay> m_building;
        Ref<RectTransform> m_place;
    };
    std::vector<Label> _labels;

    BOOST_DESCRIBE_CLASS(LevelLabels, (Component), (m_label), (), ())
};

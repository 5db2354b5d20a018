#pragma once
// The button over a mine that holds enough for a harvest. Red when the bank is full of its currency.
#include "engine/object/Component.h"

#include <functional>
#include <memory>

class Image;
class Mine;

class HarvestButtonDisplay : public Component
{
public:
    Ref<Image> m_harvestBackgroundImage;
    Ref<Image> m_harvestIcon;

    /// Null when there is no template.
    static HarvestButtonDisplay* Create(SceneObject& p_parent, std::function<void()> p_action);

    void SetMine(const std::shared_ptr<Mine>& p_mine);
    void UpdateDisplay();

private:
    std::shared_ptr<Mine> _mine;

    BOOST_DESCRIBE_CLASS(HarvestButtonDisplay, (Component), (m_harvestBackgroundImage, m_harvestIcon), (), ())
};

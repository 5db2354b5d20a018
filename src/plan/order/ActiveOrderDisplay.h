#pragma once
// The look of an order, at its cursor or along its path. It has an object for each kind of order that it can show, and shows at most one.
#include "army/ActiveOrderType.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <optional>
#include <vector>

class ActiveOrderDisplay : public Component
{
public:
    std::vector<Ref<SceneObject>> m_objectDisplayed; ///< each is named after its kind; only "Normal" is active at first

    void Awake() override;

    ActiveOrderType Type() const { return _type; }
    void SetType(ActiveOrderType p_type);
    /// The object of a kind; null when there is none.
    SceneObject* Displayed(ActiveOrderType p_type) const;

    // Colours that are none stay as they are.
    void SetColorForType(ActiveOrderType p_type, const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                         const std::optional<Color>& p_shadowColor);
    void SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                  const std::optional<Color>& p_shadowColor);

private:
    ActiveOrderType _type = ActiveOrderType::Normal;

    BOOST_DESCRIBE_CLASS(ActiveOrderDisplay, (Component), (m_objectDisplayed), (), ())
};

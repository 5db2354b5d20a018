#pragma once
// The popup that explains why an outpost can't be attacked.
#include "engine/object/Component.h"

#include <memory>

class Outpost;
class Text;

class OutpostShieldDisplay : public Component
{
public:
    Ref<Text> m_text;

    /// Call it right after creating the popup.
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost);
    void UpdateDisplay();

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(OutpostShieldDisplay, (Component), (m_text, UpdateDisplay), (), ())
};

#pragma once
// The popup that tells why nobody can attack an outpost.
#include "engine/object/Component.h"

#include <memory>

class Outpost;
class Text;

class OutpostShieldDisplay : public Component
{
public:
    Ref<Text> m_text;

    /// Right after it was made.
    void SetOutpost(const std::shared_ptr<Outpost>& p_outpost);
    void UpdateDisplay();

private:
    std::shared_ptr<Outpost> _outpost;

    BOOST_DESCRIBE_CLASS(OutpostShieldDisplay, (Component), (m_text, UpdateDisplay), (), ())
};

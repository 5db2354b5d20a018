#pragma once
// Has no settings and does nothing: objects may carry it without effect.
#include "engine/object/Component.h"

namespace Quorvel
{
class EnhanceCharacterJoint : public Component
{
    BOOST_DESCRIBE_CLASS(EnhanceCharacterJoint, (Component), (), (), ())
};
} // namespace Quorvel

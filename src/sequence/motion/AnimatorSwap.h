#pragma once
// The two animator controllers of a unit that can ride, as an asset.
#include "engine/object/Asset.h"

#include <memory>

class AnimatorController;

class AnimatorSwap : public DataAsset
{
public:
    std::shared_ptr<AnimatorController> m_onFootController;
    std::shared_ptr<AnimatorController> m_mountedController;

    BOOST_DESCRIBE_CLASS(AnimatorSwap, (DataAsset), (m_onFootController, m_mountedController), (), ())
};

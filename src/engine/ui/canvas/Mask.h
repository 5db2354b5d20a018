#pragma once
// Cuts its object and everything below at the sides of its rectangle, pictures and touches alike. It may be turned.
#include "engine/ui/Insets.h"
#include "engine/ui/UiComponent.h"

class Mask : public UiComponent
{
public:
    Insets m_padding; ///< moves the cut inwards

    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(Mask, (UiComponent), (m_padding), (), ())
};

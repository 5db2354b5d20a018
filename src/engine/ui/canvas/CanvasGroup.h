#pragma once
// Fades or locks its object and everything below, or lets touches through. The alphas of nested groups multiply.
#include "engine/ui/UiComponent.h"

class CanvasGroup : public UiComponent
{
public:
    float m_alpha = 1;
    bool m_interactable = true;  ///< off: buttons and fields in it are disabled
    bool m_blocksTouches = true; ///< off: touches go through to what lies behind

    /// Whether every group at or above this object lets it be used.
    static bool IsInteractable(const SceneObject& p_object);

    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(CanvasGroup, (UiComponent), (m_alpha, m_interactable, m_blocksTouches), (), ())
};

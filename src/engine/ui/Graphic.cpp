#include "engine/ui/Graphic.h"

#include "engine/render/Material.h"

std::uint64_t Graphic::Fingerprint() const
{
    return HashAll(m_color, m_material, m_raycastTarget, m_tint);
}

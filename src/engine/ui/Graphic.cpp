/*
 * Hashes the shared settings; subclasses such as Image add theirs.
 */
#include "engine/ui/Graphic.h"

std::uint64_t Graphic::Fingerprint() const
{
    return HashAll(m_color, m_material, m_raycastTarget, m_tint);
}

/*
 * Hashes the padding, so that TreeFingerprint notices when it changes.
 */
#include "engine/ui/canvas/Mask.h"

std::uint64_t Mask::Fingerprint() const
{
    return HashAll(m_padding);
}

#pragma once
// The base of everything in a canvas that the picture or the layout depends on.
//
// Settings are plain fields: write label->m_text = "12" and this frame shows it. Once a frame the canvas asks each part
// for its fingerprint; only when one changed is anything laid out or built anew. So every setting that matters must be
// in Fingerprint(), the base class's included.
#include "engine/object/Component.h"

#include <cstdint>
#include <functional>

class RectTransform;

/// What a component would like its rectangle to measure along one axis. Below 0: no opinion.
struct SizeWish
{
    float m_min = -1;
    float m_preferred = -1;
    float m_flexible = -1; ///< share of the space that is left over
};

class UiComponent : public Component
{
public:
    virtual std::uint64_t Fingerprint() const { return 0; }

    /// Asked by layouts around this object; 0 is the width, 1 the height. The width is settled before heights are asked.
    virtual SizeWish Wish(int p_axis) const { return {}; }

    /// The rectangle of this component's object; added when the object has none.
    RectTransform& GetRect() const;

    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(UiComponent, (Component), (), (), ())
};

/// Mixes values into a fingerprint: HashAll(Graphic::Fingerprint(), m_text, m_size).
template <class... T>
std::uint64_t HashAll(const T&... p_values)
{
    std::uint64_t hash = 0x9E3779B97F4A7C15ull;
    (..., (hash = (hash ^ std::hash<T>()(p_values)) * 0xFF51AFD7ED558CCDull, hash ^= hash >> 32));
    return hash;
}

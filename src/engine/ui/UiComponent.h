#pragma once
// The base of everything in a canvas that the picture or the layout depends on.
//
// Settings are plain fields: write label->m_text = "12" and this frame shows it. The canvas notices a changed setting by the component's
// Fingerprint(), which must therefore contain every setting that matters, the base class's included.
#include "engine/object/Component.h"

#include <algorithm>
#include <boost/describe/enum.hpp>
#include <cstdint>
#include <cstring>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>

class RectTransform;

/// The size that a component wishes for its rectangle along one axis. Below 0: no wish.
struct SizeWish
{
    float m_min = -1;
    float m_preferred = -1;
    float m_flexible = -1; ///< relative share of the space that is left over
};

class UiComponent : public Component
{
public:
    virtual std::uint64_t Fingerprint() const { return 0; }

    /// The size that layouts should give it; axis 0 is the width, 1 the height. Widths are set before heights are read.
    virtual SizeWish Wish(int p_axis) const { return {}; }

    /// The rectangle of this component's object; added when the object has none.
    RectTransform& GetRect() const;

    /// Adds a missing rectangle.
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(UiComponent, (Component), (), (), ())
};

/// Mixes values into a fingerprint: HashAll(Graphic::Fingerprint(), m_text, m_size). Takes std::string, assets (which one,
/// not what is in it) and everything that is plain bytes.
template <class... T>
std::uint64_t HashAll(const T&... p_values);

namespace Fingerprints
{
inline void Mix(std::uint64_t& p_hash, std::uint64_t p_value)
{
    p_hash = (p_hash ^ p_value) * 0xFF51AFD7ED558CCDull;
    p_hash ^= p_hash >> 32;
}
inline void Add(std::uint64_t& p_hash, const std::string& p_text)
{
    Mix(p_hash, std::hash<std::string>()(p_text));
}
template <class T>
void Add(std::uint64_t& p_hash, const std::shared_ptr<T>& p_asset)
{
    Mix(p_hash, reinterpret_cast<std::uintptr_t>(p_asset.get()));
}
template <class T>
    requires std::is_trivially_destructible_v<T>
void Add(std::uint64_t& p_hash, const T& p_value)
{
    for (std::size_t i = 0; i < sizeof(T); i += 8)
    {
        std::uint64_t part = 0;
        std::memcpy(&part, reinterpret_cast<const char*>(&p_value) + i, std::min<std::size_t>(8, sizeof(T) - i));
        Mix(p_hash, part);
    }
}
} // namespace Fingerprints

template <class... T>
std::uint64_t HashAll(const T&... p_values)
{
    std::uint64_t hash = 0x9E3779B97F4A7C15ull;
    (..., Fingerprints::Add(hash, p_values));
    return hash;
}

#pragma once
// A number over time, defined by keys: heights, sizes and easings that content sets. Gradient does this for colours, always linearly.
//
// In content: [[0, 0], [0.3, 1.2, "OutQuad"], [1, 1]], each key a time, a value and, if wanted, the ease up to the next key, or two slopes
// (before and after the key) for a free curve: [0.5, 1, 0, -2]. The name of an ease alone is a curve from (0, 0) to (1, 1). Repeating
// curves are {"keys": [...], "wrap": "Loop"}. Both classes are plain data: copy them.
#include "engine/animation/Ease.h"
#include "engine/object/Color.h"
#include "engine/object/Value.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class CopyMap;
class Resolver;
template <class T, class Enabled>
struct FieldCodec;

/// What a curve gives before its first and after its last key.
enum class Wrap
{
    Clamp, ///< the first or last value
    Loop,
    PingPong,
};
BOOST_DESCRIBE_ENUM(Wrap, Clamp, Loop, PingPong)

class AnimationCurve
{
public:
    struct Key
    {
        float m_time = 0;
        float m_value = 0;
        Ease m_ease = Ease::Linear;                       ///< shape up to the next key, unless one of the two keys has a slope there
        std::optional<float> m_arrive = {}, m_leave = {}; ///< slopes before and after the key, value per time
        friend bool operator==(const Key&, const Key&) = default;
    };

    AnimationCurve() = default;
    AnimationCurve(std::vector<Key> p_keys, Wrap p_wrap = Wrap::Clamp);
    AnimationCurve(Ease p_ease) : AnimationCurve({{0, 0, p_ease}, {1, 1}}) {}

    /// 0 for a curve without keys.
    float Evaluate(float p_time) const;
    const std::vector<Key>& Keys() const { return _keys; }
    Wrap GetWrap() const { return _wrap; }
    /// The time of the last key; 0 without keys.
    float Length() const { return _keys.empty() ? 0 : _keys.back().m_time; }

    friend bool operator==(const AnimationCurve&, const AnimationCurve&) = default;

private:
    std::vector<Key> _keys; ///< sorted by time
    Wrap _wrap = Wrap::Clamp;
};

/// In content: [[0, "#FFFFFF"], [1, "#FFFFFF00"]], or one colour for all times.
class Gradient
{
public:
    struct Key
    {
        float m_time = 0;
        Color m_color;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Gradient() = default;
    Gradient(std::vector<Key> p_keys);

    /// White for a gradient without keys.
    Color Evaluate(float p_time) const;
    const std::vector<Key>& Keys() const { return _keys; }

    friend bool operator==(const Gradient&, const Gradient&) = default;

private:
    std::vector<Key> _keys; ///< sorted by time
};

// Lets described fields have these types.
template <>
struct FieldCodec<AnimationCurve, void>
{
    static std::string_view Kind();
    static Value Get(const AnimationCurve& p_field);
    static std::string Set(AnimationCurve& p_field, const Value& p_value, Resolver* p_resolver);
    static void Copy(const AnimationCurve& p_from, AnimationCurve& p_to, const CopyMap&) { p_to = p_from; }
};
template <>
struct FieldCodec<Gradient, void>
{
    static std::string_view Kind();
    static Value Get(const Gradient& p_field);
    static std::string Set(Gradient& p_field, const Value& p_value, Resolver* p_resolver);
    static void Copy(const Gradient& p_from, Gradient& p_to, const CopyMap&) { p_to = p_from; }
};

/*
 * Gives the value of curves and gradients at a time and translates both to and from content
 * values. The constructors sort the keys once, and both Evaluate methods rely on that order for
 * their binary search. A curve first brings the time into the range of its keys, then mixes the
 * two keys around it; a gradient has no wrap and holds its end colours. The Set methods build a
 * new object and assign it last, so a mistake in content leaves the field as it was.
 */
#include "engine/animation/AnimationCurve.h"

#include "engine/object/FieldCodec.h"

#include <algorithm>
#include <cmath>

namespace
{
// Stable, so keys with the same time keep their written order and make a jump: with [[0, 0], [1,
// 0], [1, 5], [2, 5]] the value is 0 just before time 1 and 5 from 1 on.
template <class Key>
void Sort(std::vector<Key>& p_keys)
{
    std::stable_sort(p_keys.begin(), p_keys.end(), [](const Key& p_a, const Key& p_b) { return p_a.m_time < p_b.m_time; });
}

float Wrapped(float p_time, float p_first, float p_last, Wrap p_wrap)
{
    const float length = p_last - p_first;
    // A single key, or keys that share one time, have no length to divide by and are treated like
    // Clamp.
    if (p_wrap == Wrap::Clamp || length <= 0)
        return std::clamp(p_time, p_first, p_last);
    // With keys from 1 to 3, time 3.5 is 1.25 passes: Loop gives 1.5, PingPong runs back and gives
    // 2.5.
    const float passes = (p_time - p_first) / length;
    const float pass = std::floor(passes);
    const float progress = passes - pass;
    // fmod keeps the sign, so the pass just before the first key gives -1; comparing with 0 counts
    // that one as backwards too.
    const bool backwards = p_wrap == Wrap::PingPong && std::fmod(pass, 2.0f) != 0;
    return p_first + (backwards ? 1 - progress : progress) * length;
}

// Needs p_from to be strictly earlier than p_to, or it divides by zero. Evaluate ensures this by
// taking the first key after the time.
float Between(const AnimationCurve::Key& p_from, const AnimationCurve::Key& p_to, float p_time)
{
    const float length = p_to.m_time - p_from.m_time;
    const float u = (p_time - p_from.m_time) / length;
    const float way = p_to.m_value - p_from.m_value;
    if (!p_from.m_leave && !p_to.m_arrive)
        return p_from.m_value + way * Apply(p_from.m_ease, u);
    // A cubic with these slopes at its ends; an end without a slope takes that of the straight line.
    const float leave = p_from.m_leave.value_or(way / length) * length;
    const float arrive = p_to.m_arrive.value_or(way / length) * length;
    // Slopes are per time, but u runs from 0 to 1, hence the factor length above. From (0, 0) to
    // (2, 4) with m_leave 0 and no m_arrive, arrive is 4 and the middle gives 2 + 0 - 0.5 = 1.5.
    const float u2 = u * u, u3 = u2 * u;
    return p_from.m_value + way * (3 * u2 - 2 * u3) + leave * (u3 - 2 * u2 + u) + arrive * (u3 - u2);
}

std::string ReadKey(const Value& p_value, AnimationCurve::Key& p_key)
{
    const std::size_t size = p_value.Size();
    bool good = p_value.IsList() && size >= 2 && size <= 4 && p_value[0].IsNumber() && p_value[1].IsNumber();
    p_key.m_time = p_value[0].AsFloat();
    p_key.m_value = p_value[1].AsFloat();
    if (good && size == 3)
    {
        const auto ease = EnumFrom<Ease>(p_value[2].AsText());
        good = ease.has_value();
        p_key.m_ease = ease.value_or(Ease::Linear);
    }
    // The third entry is the slope before the key, the fourth the one after it. Anything but a
    // number or null makes the key bad.
    if (good && size == 4)
    {
        // A slope that is left out is null.
        for (const int end : {2, 3})
            if (p_value[end].IsNumber())
                (end == 2 ? p_key.m_arrive : p_key.m_leave) = p_value[end].AsFloat();
            else
                good = good && p_value[end].IsNone();
    }
    return good ? std::string() : FieldHelp::Expected("[time, value], [time, value, ease] or [time, value, slope, slope]", p_value);
}

Value WriteKey(const AnimationCurve::Key& p_key)
{
    const auto slope = [](const std::optional<float>& p_slope) { return p_slope ? Value(*p_slope) : Value(); };
    if (p_key.m_arrive || p_key.m_leave)
        return Value::List{p_key.m_time, p_key.m_value, slope(p_key.m_arrive), slope(p_key.m_leave)};
    if (p_key.m_ease != Ease::Linear)
        return Value::List{p_key.m_time, p_key.m_value, EnumText(p_key.m_ease)};
    return Value::List{p_key.m_time, p_key.m_value};
}
} // namespace

AnimationCurve::AnimationCurve(std::vector<Key> p_keys, Wrap p_wrap) : _keys(std::move(p_keys)), _wrap(p_wrap)
{
    Sort(_keys);
}

float AnimationCurve::Evaluate(float p_time) const
{
    if (_keys.empty())
        return 0;
    const float time = Wrapped(p_time, _keys.front().m_time, _keys.back().m_time, _wrap);
    const auto next = std::upper_bound(_keys.begin(), _keys.end(), time, [](float p_at, const Key& p_key) { return p_at < p_key.m_time; });
    // next is not the first key, because Wrapped returns no time before it, so next[-1] exists. At
    // the last key's time no later key is found and its own value is the result.
    return next == _keys.end() ? _keys.back().m_value : Between(next[-1], *next, time);
}

Gradient::Gradient(std::vector<Key> p_keys) : _keys(std::move(p_keys))
{
    Sort(_keys);
}

Color Gradient::Evaluate(float p_time) const
{
    if (_keys.empty())
        return {};
    const auto next =
        std::upper_bound(_keys.begin(), _keys.end(), p_time, [](float p_at, const Key& p_key) { return p_at < p_key.m_time; });
    if (next == _keys.begin())
        return next->m_color;
    if (next == _keys.end())
        return next[-1].m_color;
    return Mix(next[-1].m_color, next->m_color, (p_time - next[-1].m_time) / (next->m_time - next[-1].m_time));
}

std::string_view FieldCodec<AnimationCurve>::Kind()
{
    return "a curve like [[0, 0], [1, 1]]";
}

Value FieldCodec<AnimationCurve>::Get(const AnimationCurve& p_field)
{
    Value keys = Value::NewList();
    for (const AnimationCurve::Key& key : p_field.Keys())
        keys.Add(WriteKey(key));
    return p_field.GetWrap() == Wrap::Clamp ? keys : Value::Of({{"keys", keys}, {"wrap", EnumText(p_field.GetWrap())}});
}

std::string FieldCodec<AnimationCurve>::Set(AnimationCurve& p_field, const Value& p_value, Resolver*)
{
    if (p_value.IsText())
    {
        const auto ease = EnumFrom<Ease>(p_value.AsText());
        if (ease)
            p_field = AnimationCurve(*ease);
        return ease ? std::string() : FieldHelp::Expected(Kind(), p_value);
    }
    const bool wrapped = p_value.IsDictionary();
    const Value& list = wrapped ? p_value["keys"] : p_value;
    const auto wrap = wrapped ? EnumFrom<Wrap>(p_value["wrap"].AsText()) : Wrap::Clamp;
    if (!list.IsList() || !wrap)
        return FieldHelp::Expected(Kind(), p_value);
    std::vector<AnimationCurve::Key> keys(list.Size());
    for (std::size_t i = 0; i < keys.size(); ++i)
        if (std::string problem = ReadKey(list[i], keys[i]); !problem.empty())
            return problem;
    p_field = AnimationCurve(std::move(keys), *wrap);
    return {};
}

std::string_view FieldCodec<Gradient>::Kind()
{
    return "a gradient like [[0, \"#FFFFFF\"], [1, \"#FFFFFF00\"]]";
}

Value FieldCodec<Gradient>::Get(const Gradient& p_field)
{
    Value keys = Value::NewList();
    for (const Gradient::Key& key : p_field.Keys())
        keys.Add(Value::List{key.m_time, key.m_color.ToText()});
    return keys;
}

std::string FieldCodec<Gradient>::Set(Gradient& p_field, const Value& p_value, Resolver* p_resolver)
{
    Color color;
    if (!p_value.IsList())
    {
        if (!FieldCodec<Color>::Set(color, p_value, p_resolver).empty())
            return FieldHelp::Expected(Kind(), p_value);
        // One key is enough for a single colour: Evaluate returns it before and after time 0.
        p_field = Gradient({{0, color}});
        return {};
    }
    std::vector<Gradient::Key> keys;
    for (const Value& key : p_value.Items())
    {
        if (key.Size() != 2 || !key[0].IsNumber() || !FieldCodec<Color>::Set(color, key[1], p_resolver).empty())
            return FieldHelp::Expected("[time, colour]", key);
        keys.push_back({key[0].AsFloat(), color});
    }
    p_field = Gradient(std::move(keys));
    return {};
}

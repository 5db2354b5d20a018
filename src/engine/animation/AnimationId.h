#pragma once
// The name of an Animator's parameter or state as a number, so that code which runs every frame compares no texts. Texts convert
// implicitly: animator.SetBool("isMoving", true).
#include "engine/object/Value.h"

#include <cstdint>
#include <string>
#include <string_view>

class Resolver;
template <class T, class Enabled>
struct FieldCodec;

class AnimationId
{
public:
    constexpr AnimationId() = default;
    constexpr AnimationId(std::string_view p_name)
    {
        std::uint32_t hash = 2166136261u; // FNV-1a: a short hash with few collisions
        for (const char letter : p_name)
            hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
        _number = static_cast<std::int32_t>(hash);
    }
    constexpr AnimationId(const char* p_name) : AnimationId(std::string_view(p_name)) {}
    AnimationId(const std::string& p_name) : AnimationId(std::string_view(p_name)) {}
    constexpr AnimationId(std::int32_t p_number) : _number(p_number) {}

    constexpr std::int32_t Number() const { return _number; }
    friend constexpr bool operator==(AnimationId, AnimationId) = default;

private:
    std::int32_t _number = 0;
};

// Lets content pass the name as a text when it calls an operation.
template <>
struct FieldCodec<AnimationId, void>
{
    static Value Get(AnimationId p_id) { return p_id.Number(); }
    static std::string Set(AnimationId& p_id, const Value& p_value, Resolver*)
    {
        p_id = p_value.IsNumber() ? AnimationId(p_value.AsInt()) : AnimationId(p_value.AsText());
        return {};
    }
};

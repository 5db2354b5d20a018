#pragma once
// A world with animation and nothing else, for the tests of this folder.
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/FieldReader.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/render/RenderSetup.h"

#include <gtest/gtest.h>

inline void RegisterOnce()
{
    static const bool once = (RegisterRenderTypes(), RegisterAnimationTypes(), true);
    static_cast<void>(once);
}

/// A clip or controller from its JSON text; fails the test when anything in it is wrong.
template <class T>
std::shared_ptr<T> MakeAsset(std::string_view p_json)
{
    RegisterOnce();
    const JsonResult json = ReadJson(p_json);
    EXPECT_TRUE(json) << json.m_error;
    auto asset = std::make_shared<T>();
    AssetResolver names;
    const Type& type = Type::Get(typeid(T));
    for (const auto& [name, value] : json.m_value.Members())
        EXPECT_EQ(type.FindField(name)->Set(*asset, value, &names), "") << name;
    EXPECT_EQ(asset->Prepare(), "");
    return asset;
}

class AnimationTest : public testing::Test
{
protected:
    AnimationTest()
    {
        RegisterOnce();
        InstallAnimation(_world);
    }

    void Frames(int p_count, double p_seconds)
    {
        for (int i = 0; i < p_count; ++i)
            _world.Frame(p_seconds);
    }

    World _world;
};

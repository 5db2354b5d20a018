/*
 * Builds a small body and looks up its slots by name while parts of it are removed and added. With
 * several objects of one name the last one counts, and an answer must not outlive a change of the
 * hierarchy.
 */
#include "presentation/effect/FxSlot.h"

#include "engine/object/World.h"

#include <gtest/gtest.h>

TEST(FxSlot, TheLastOfItsNameIsFoundAndFoundAgainWhenItIsReplaced)
{
    World world;
    SceneObject& body = SceneObject::Create("Body");
    SceneObject& first = SceneObject::Create("Chest", &body);
    SceneObject::Create("Chest", &first); // hidden by its parent of the same name
    SceneObject& arm = SceneObject::Create("Arm", &body);
    SceneObject& last = SceneObject::Create("Chest", &arm);
    EXPECT_EQ(FxSlot::FindSlot(&body, FxSlotName::Chest), &last);
    EXPECT_EQ(FxSlot::FindSlot(&body, FxSlotName::Head), nullptr);
    EXPECT_EQ(FxSlot::FindSlot(&last, FxSlotName::Chest), &last) << "a body may be its own slot";

    DestroyNow(&arm);
    EXPECT_EQ(FxSlot::FindSlot(&body, FxSlotName::Chest), &first);
    SceneObject& head = SceneObject::Create("Head", &body);
    // This name was looked up in vain above, so a miss must not be remembered for good.
    EXPECT_EQ(FxSlot::FindSlot(&body, FxSlotName::Head), &head) << "it came later";
    Destroy(&body);
    // No frame has run since Destroy, yet a body that is being destroyed has no slots any more.
    EXPECT_EQ(FxSlot::FindSlot(&body, FxSlotName::Chest), nullptr);
}

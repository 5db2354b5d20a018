/*
 * Checks the searches for nodes in an Android manifest, on a small document with three similar
 * activities.
 */
#include "core/storage/ManifestUtils.h"

#include <gtest/gtest.h>

using namespace Quorvel;

namespace
{
TEST(ManifestUtils, FindsNodes)
{
    pugi::xml_document document;
    ASSERT_TRUE(document.load_string(R"(<manifest xmlns:android="urn:a" xmlns:other="urn:b"><application>
        <activity android:name="Side"/><activity other:name="Main"/>
        <activity android:name="Main"><intent-filter/></activity></application></manifest>)"));
    const auto application = Utils::FindChildNode(document.child("manifest"), "application");
    ASSERT_TRUE(application);
    // Names are compared with their case, so "Activity" is not found.
    EXPECT_FALSE(Utils::FindChildNode(application, "Activity"));
    // The first activity has another value and the second has its name in the namespace urn:b, so
    // only the third matches. Its child tells it apart.
    const auto main = Utils::FindElementWithAndroidName("activity", "name", "urn:a", "Main", application);
    EXPECT_STREQ(main.first_child().name(), "intent-filter");
    EXPECT_EQ(Utils::FindMainActivityNode(application), main);
    EXPECT_FALSE(Utils::FindElementWithAndroidName("activity", "name", "", "Main", application));
}
} // namespace

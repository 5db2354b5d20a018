// The camp has a place for every mine, every storage and the forge that the player can unlock, and for no other.
#include "app/AllTypes.h"
#include "base/view/ForgeCampDisplay.h"
#include "base/view/MineDisplay.h"
#include "base/view/StorageDisplay.h"
#include "engine/content/Assets.h"
#include "server/Content.h"
#include "session/SessionFixture.h"
#include "world/PVEStageData.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <set>

namespace
{
class CampSlotsTest : public SessionFixture
{
};

// Compares what can be unlocked with what the scene offers. Both are multisets, because a key may
// come up several times: if the account and one stage both unlock mine.freemium1, the scene needs
// two such mines.
TEST_F(CampSlotsTest, EveryBuildingThatCanBeUnlockedHasItsPlace)
{
    RegisterAllTypes();
    std::multiset<std::string> unlocked;
    for (const Value& key : Server::ReadContentFile("server/content/account.json")["user"]["unlocked"]["buildings"].Items())
        unlocked.insert(key.AsText());
    // A stage that unlocks no building has an empty text here and adds nothing.
    for (const auto& stage : Assets::Load<GlobalData>("GlobalData")->m_PVE)
        if (!stage->m_unlockBuilding.empty())
            unlocked.insert(boost::algorithm::to_lower_copy(stage->m_unlockBuilding));

    std::multiset<std::string> places;
    const auto note = [&](const std::string& p_kind, const ResourceBuildingDisplay& p_place)
    {
        // Builds the key in the form the account uses: "mine." and Freemium1 give mine.freemium1.
        const std::string key = boost::algorithm::to_lower_copy(p_kind + boost::describe::enum_to_string(p_place.m_currencyType, ""));
        // Counted before the insertion, so the first place of a kind must have index 0 and the
        // second index 1.
        const auto before = places.count(key);
        places.insert(key);
        EXPECT_EQ(p_place.m_index, static_cast<int>(before)) << key << ": places are numbered in their order";
    };
    const auto scene = Assets::LoadScene("CampScene");
    for (const auto& root : *scene)
    {
        for (const auto& mine : root->GetComponentsInChildren<MineDisplay>(true))
            note("mine.", *mine);
        for (const auto& storage : root->GetComponentsInChildren<StorageDisplay>(true))
            note("storage.", *storage);
        // The forge is noted without currency or index, so the check of the numbering doesn't
        // apply to it.
        if (root->GetComponentInChildren<ForgeCampDisplay>(true))
            places.insert("forge");
    }
    EXPECT_EQ(places, unlocked);
}
} // namespace

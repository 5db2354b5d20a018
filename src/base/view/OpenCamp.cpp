/*
 * Chooses the icon on the camp button's badge and decides when the button may be used. NextToBuild
 * asks for one kind of building after another in a fixed order and takes the first that is due, so
 * a new camp hides a new mine. UpdateDisplay hides the badge when nothing is due. The tutorial's
 * state limits both Open and OpenInfo.
 */
#include "base/view/OpenCamp.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/view/ResourceBuildingDisplay.h"
#include "core/look/SpriteCollection.h"
#include "engine/ui/Image.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "social/League.h"
#include "world/map/WorldMapPopup.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>

namespace
{
constexpr int kInfoOffset = 30;

// The picture of the first troop, in the order of the camp database, that is unlocked and has no
// camp yet; null if there is none.
std::shared_ptr<Sprite> NextCamp(const User& p_user)
{
    for (const auto& kind : GlobalDataManager::Data().m_campDataBase->m_unitCamps)
        if (p_user.IsUnlocked(kind->m_unit) &&
            std::ranges::count(p_user.m_camps, kind, [](const auto& p_camp) { return p_camp->Data(); }) == 0)
            return kind->m_unit->ImageFull();
    return nullptr;
}

// Turtles count from 0, and as many as the army has squads are passed over. With 2 squads, 4
// turtles unlocked and number 2 built, the loop looks at 2 and 3, and number 3 makes it true.
bool TurtleIsDue(const User& p_user)
{
    for (int i = static_cast<int>(p_user.ActiveArmy()->m_squads.size()); i < p_user.NbTurtleUnlocked(); ++i)
        if (std::ranges::count(p_user.m_turtlesBuilt, i) == 0)
            return true;
    return false;
}

/// The icon of a building of this type that the player may build now; null when there is none.
template <class Building>
std::shared_ptr<Sprite> NextOf(const std::string& p_type, const std::vector<std::shared_ptr<Building>>& p_owned)
{
    std::shared_ptr<Sprite> sprite;
    // The loop over the currencies can't be left early, so the test for an empty sprite keeps the
    // first match.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<CurrencyType>>(
        [&](auto p_currency)
        {
            // The number owned of this currency serves as the index of the next building: a player
            // with two is checked for index 2.
            const auto owned = std::ranges::count(p_owned, p_currency.value, [](const auto& p_each) { return p_each->m_type; });
            const std::string key = p_type + "." + p_currency.name;
            // CanHave gets the key with the enumerator's own spelling; only the sprite's name is
            // put in lower case.
            if (!sprite && ResourceBuildingDisplay::CanHave(key, static_cast<int>(owned)))
                sprite = SpriteCollection::Get(boost::algorithm::to_lower_copy("unlock.building." + key));
        });
    return sprite;
}

std::shared_ptr<Sprite> NextToBuild()
{
    const User& user = *Session::UserCurrent();
    const GlobalData& data = GlobalDataManager::Data();
    if (const auto unit = NextCamp(user))
        return unit;
    if (TurtleIsDue(user))
        return data.m_turtleIcon;
    if (user.TutoShop())
        return data.m_heroShopIcon;
    // Unlocked but not completed means that the forge can be built now, the same test as in
    // ForgeCampDisplay::CanBuy.
    if (User::BuildingIsUnlocked("forge", -1) && !Tutorial::TutorialCompleted("forge"))
        return SpriteCollection::Get("unlock.building.forge");
    if (const auto storage = NextOf("storage", user.m_storages))
        return storage;
    return NextOf("mine", user.m_mines);
}
} // namespace

void OpenCamp::UpdateDisplay()
{
    if (!m_lastUnlockButton)
        return;
    const auto next = NextToBuild();
    m_lastUnlockButton->SetActive(next != nullptr);
    // The image is optional; without it the badge still appears, with whatever it shows already.
    if (m_lastUnlockImage && next)
        m_lastUnlockImage->m_sprite = next;
}

void OpenCamp::Open()
{
    const TutorialState state = Session::UserCurrent()->TutoState();
    // Before the tutorial is done, two of its steps let the player back to the camp, and
    // Step07_BackToCamp only while m_disabled is false.
    if (state == TutorialState::Done || state == TutorialState::Step11_SetupArcher ||
        (state == TutorialState::Step07_BackToCamp && !m_disabled))
        Session::LoadUserCamp();
}

void OpenCamp::OpenInfo()
{
    const auto& league = Session::LeagueCurrent();
    if (Session::UserCurrent()->IsTutorialDone() && league)
        WorldMapPopup::OpenPlayerInfo(Owner(), kInfoOffset, league->UserEntry());
}

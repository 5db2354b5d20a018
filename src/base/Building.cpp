/*
 * Runs a building's upgrade from start to end. BuildNextLevel sets the end time, UpdateTime
 * compares it with the clock, and UpgradeEnded moves to the next level and announces it;
 * AccelerateBuild takes the same way at once. The reply to a queued acceleration comes later
 * through BuyHandler, which takes the change back if it was refused. The end time alone decides
 * whether an upgrade runs, so each path that ends one resets it last.
 */
#include "base/Building.h"

#include "army/UnitData.h"
#include "base/TimerBuildingSystem.h"
#include "core/event/NotificationSystem.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"
#include "net/RequestManager.h"
#include "session/BuyHandler.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

using Quorvel::LanguageManager;
using Quorvel::RequestManager;

std::string Building::GetName() const
{
    return LanguageManager::GetStringForKey(GetNameKey());
}

void Building::SetState(int p_level, int p_upgradeAvailableTimestamp)
{
    UpdateLevel(p_level);
    _nextLevelAt = p_upgradeAvailableTimestamp;
}

// The name can arrive when an upgrade is already running, so the end is stored here as well as in
// BuildNextLevel.
void Building::SetAnimationUpgradeName(const std::string& p_name)
{
    _animationUpgradeName = p_name;
    RememberEnd();
}

void Building::RememberEnd() const
{
    if (InConstruction() && !_animationUpgradeName.empty())
        Session::UserCurrent()->AddAnimationUpgradeData(_animationUpgradeName, _nextLevelAt);
}

// --- The running upgrade ---

double Building::BuldingTimeLeft() const
{
    return InConstruction() ? _nextLevelAt - Quorvel::Utils::TimestampDouble(true) : 0;
}

// With a clock of 1000 and a duration of 60 the end is 1060. A duration of 0 still counts as
// running, and the next UpdateTime ends it.
void Building::BuildNextLevel()
{
    if (!_evolutionNext)
        return;
    _nextLevelAt = Quorvel::Utils::Timestamp(true) + _evolutionNext->m_upgrade.m_duration;
    // Set before the event, so that listeners already find this building as the one being
    // upgraded.
    TimerBuildingSystem::m_buildingUpgrading = Share(*this);
    if (const auto begin = CreateUpgradeBeginEvent())
        NotificationSystem::Publish(*begin);
    RememberEnd();
}

void Building::AccelerateBuild(int p_premiumAcceleration)
{
    // Goes first, because UpgradeEnded resets the end time and the seconds left would then be 0.
    NotificationSystem::Publish(BuildingAccelerateEvent{Share(*this), p_premiumAcceleration, BuldingTimeLeft()});
    Session::UserCurrent()->Bank().Sub(CurrencyType::Premium, p_premiumAcceleration);
    if (!_animationUpgradeName.empty())
        Session::UserCurrent()->AddAnimationUpgradeData(_animationUpgradeName, -1);
    if (_evolutionNext && InConstruction())
        UpgradeEnded();
}

void Building::UpgradeEnded()
{
    // Keeps the building alive to the last line, even if a listener or the reset of
    // m_buildingUpgrading drops the last other pointer to it.
    const auto self = shared_from_this();
    // Without a next level there is nothing to announce, but the upgrade must still end.
    if (_evolutionNext)
    {
        // Listeners read the new level, but InConstruction is still true while they run.
        UpdateLevel(_evolutionNext->m_upgrade.m_level);
        NotificationSystem::Publish(*CreateUpgradeEvent());
        NotificationSystem::Publish(BuildingUpgradeEndEvent());
    }
    TimerBuildingSystem::m_buildingUpgrading = nullptr;
    _nextLevelAt = -1;
}

void Building::CancelBuild()
{
    const auto self = shared_from_this();
    if (_evolutionCurrent)
    {
        // A refused acceleration has usually ended the upgrade already: from level 3 it reached 4,
        // so 4 - 1 gives 3 again. If the upgrade still runs, the level has not risen yet and
        // stays.
        UpdateLevel(_evolutionCurrent->m_upgrade.m_level - (InConstruction() ? 0 : 1));
        NotificationSystem::Publish(*CreateUpgradeEvent());
    }
    _nextLevelAt = -1;
}

void Building::UpdateTime()
{
    if (InConstruction() && BuldingTimeLeft() <= 0)
        UpgradeEnded();
}

// --- Requests ---

void Building::BatchAccelerate(std::string_view p_request, Value p_data)
{
    // The callback shares ownership, so the reply reaches this object even if the User's lists
    // have been replaced meanwhile.
    RequestManager::BatchEvent(
        p_request, std::move(p_data),
        FirstAnswer([self = Share(*this)](const Value& p_values, bool p_success) { self->BuyHandler(p_values, p_success); }));
    RequestManager::BatchEvent("user_money_get");
}

void Building::BuyHandler(const Value& p_values, bool p_success)
{
    // On success nothing is left to do, since the building changed before the reply.
    if (p_success)
        return;
    CancelBuild();
    SaveBeforeReload(p_values);
}

// --- Locked by progress ---

bool Building::MasterLocked() const
{
    // An equal level is enough: with a minimum of 5, a player at 5 is not locked.
    return _evolutionNext && Session::UserCurrent()->MasterLockLevel() < _evolutionNext->m_minMasterLockLevel;
}

std::string Building::MasterLockedString() const
{
    if (!MasterLocked())
        return {};
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (stage->m_masterlockLevel == _evolutionNext->m_minMasterLockLevel)
            return LanguageManager::GetStringForKey("label.lockcampaign", {{"[N]", std::to_string(stage->m_ordering)}});
    // Also reached when locked but no stage has exactly the needed level, so an empty text does
    // not prove that the building is open.
    return {};
}

bool Building::ShowTutorialArrow() const
{
    return Session::UserCurrent()->TutoState() == TutorialState::Step09_UpgradePeasants && _data && _data->m_unit &&
           _data->m_unit->m_nameKey.find("peasant") != std::string::npos;
}

SceneObject& Building::CreateBuyButton(SceneObject& p_parent, const std::shared_ptr<Sprite>& p_icon, std::function<void()> p_action)
{
    // Created without a parent and then moved, the button keeps its own size and rotation.
    SceneObject& object = Instantiate(*Assets::LoadTemplate("CampBuyButton"));
    object.SetParent(&p_parent);
    object.SetLocalPosition({0, 0, 0});
    Button* const button = object.GetComponentInChildren<Button>(true);
    if (!button)
        return object;
    if (p_action)
        button->m_onClick.Add(std::move(p_action));
    // The icon belongs to the first child of the button's object. Without an icon or an image
    // there, the template's look stays.
    const auto children = button->Owner().Children();
    Image* const image = children.empty() ? nullptr : children.front()->GetComponent<Image>();
    if (image && p_icon)
        image->m_sprite = p_icon;
    return object;
}

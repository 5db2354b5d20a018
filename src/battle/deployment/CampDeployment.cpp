// The camp's part of the deployment: the player's idle units at their spots, and the camera's move to where the player could build next.
#include "army/Army.h"
#include "army/FillSquadSystem.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/spot/CampSpot.h"
#include "base/spot/SpotCollection.h"
#include "base/view/ResourceBuildingDisplay.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "core/language/LanguageManager.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "presentation/camera/CameraFrame.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"

#include <algorithm>
#include <array>
#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>

namespace
{
constexpr int kMostPlaced = 500; ///< units of one kind that are created at once
} // namespace

// --- Idle units ---

Routine DeploymentSystem::LoadActiveArmy()
{
    co_await EndOfFrame();
    const auto user = Session::UserCurrent();
    for (const auto& stock : std::vector(user->UnitRoster()->Stocks()))
    {
        for (int i = 0; i < std::min(stock->Number(), kMostPlaced); ++i)
            GenerateIdleUnit(stock->UnitData(), TeamPlayer::Active, false, false);
        if (stock->UnitInProduction())
            GenerateIdleUnit(stock->UnitData(), TeamPlayer::Active, true, false);
    }
    // Not after LoadArmy: each fallen soldier would then take a living one off his turtle.
    FillSquadSystem::RemoveFallen(user->ActiveArmy());
    LoadArmy(user->ActiveArmy());
    _init = true;
}

void DeploymentSystem::RefillRoster(const std::shared_ptr<UnitData>& p_unitData, int p_quantity)
{
    if (Session::State() == UserState::EditingActive)
        for (int i = 0; i < std::min(p_quantity, kMostPlaced); ++i)
            GenerateUnit(p_unitData, User::Team(), nullptr, false, false);
}

std::shared_ptr<Unit> DeploymentSystem::GenerateIdleUnit(const std::shared_ptr<UnitData>& p_unitData, TeamPlayer p_team, bool p_training,
                                                         bool p_mounted)
{
    SpotCollection* const home = SpotCollection::SpotCollectionForUnit(p_unitData);
    // Units without a free spot outside stay in their building.
    if (!home || (!p_training && !home->HasEmptySpot() && home->SpotBuilding()))
        return nullptr;

    glm::vec3 start = home->Owner().Position();
    if (p_training && m_unitGenerator)
        start = m_unitGenerator->Position();
    else if (const CampSpot* const ground = p_training ? home->SpotTraining() : nullptr)
        start = ground->Owner().Position();

    const auto unit = Unit::Create(p_unitData, start, p_team, p_training, p_mounted);
    const glm::vec3 spot = home->LinkToSpot(unit, p_training);
    if (p_unitData->m_isHero)
    {
        if (!p_training && unit->m_move)
            unit->m_move->SetPosition(spot);
    }
    else if (p_training)
        unit->AddFlag(UnitFlag::Training);
    return unit;
}

/// A new hero arrives where recruits do, and speaks to the player.
void DeploymentSystem::HandleEvent(const BuyHeroEvent& p_event)
{
    if (Session::State() != UserState::EditingActive)
        return;
    if (!std::ranges::count(Unit::m_allUnits, p_event.m_unit, &Unit::m_unitData)) // still there when an earlier purchase has failed
        GenerateUnit(p_event.m_unit, TeamPlayer::Active, nullptr, true, false);
    Tutorial::DisplayHeroTalk(p_event.m_unit, Quorvel::LanguageManager::GetStringForKey(p_event.m_unit->m_nameKey + ".recruit"));
}

// --- What the camera shows first ---

namespace
{
/// The first currency for which the player could build one more mine or storage, and how many the player has; none when there is none.
template <class Building>
std::optional<std::pair<CurrencyType, int>> MissingBuilding(const std::vector<std::shared_ptr<Building>>& p_owned, const char* p_kind)
{
    for (const CurrencyType currency : {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3, CurrencyType::Premium})
    {
        const auto isOfIt = [&](const auto& p_each) { return p_each->Data() && p_each->Data()->m_currency == currency; };
        const int count = static_cast<int>(std::ranges::count_if(p_owned, isOfIt));
        if (ResourceBuildingDisplay::CanHave(fmt::format("{}.{}", p_kind, boost::describe::enum_to_string(currency, "")), count))
            return std::pair(currency, count);
    }
    return std::nullopt;
}

/// The id of the CameraFrame where the player could build or form a squad next; empty when there is none.
std::string NextPlace(const User& p_user)
{
    const auto& camps = GlobalDataManager::Data().m_campDataBase;
    for (const auto& kind : camps ? camps->m_unitCamps : std::vector<std::shared_ptr<CampData>>())
        if (p_user.IsUnlocked(kind->m_unit) &&
            std::ranges::none_of(p_user.m_camps, [&](const auto& p_camp) { return p_camp->Data() == kind; }))
            return "focus_" + kind->m_unit->m_nameKey;

    if (User::BuildingIsUnlocked("forge", 0) && !Tutorial::TutorialCompleted("forge"))
        return "focus_forge";

    constexpr int kMost = 3; // places of one kind
    if (const auto storage = MissingBuilding(p_user.m_storages, "storage"))
    {
        constexpr std::array kNames{"gold", "pearl", "salt"};
        const auto kind = static_cast<std::size_t>(storage->first);
        return kind < kNames.size() ? fmt::format("focus_{}_storage_0{}", kNames[kind], std::min(storage->second + 1, kMost)) : "";
    }
    if (const auto mine = MissingBuilding(p_user.m_mines, "mine"))
    {
        const char* const second = mine->second > 0 ? "_02" : "";
        switch (mine->first)
        {
        case CurrencyType::Freemium1:
            return fmt::format("focus_gold_mine_0{}", std::min(mine->second + 1, kMost));
        case CurrencyType::Freemium2:
            return fmt::format("focus_pearl_farm{}", second);
        case CurrencyType::Freemium3:
            return fmt::format("focus_salt_factory{}", second);
        default:
            return {};
        }
    }

    const auto turtles = static_cast<std::size_t>(p_user.NbTurtleUnlocked());
    const std::size_t squads = p_user.ActiveArmy()->m_squads.size();
    return squads < turtles && p_user.UnitRoster()->Heroes().size() >= turtles ? fmt::format("focus_turtle_0{}", squads + 1) : "";
}

/// Whether the place is already on the screen.
bool IsInPicture(const std::string& p_place)
{
    constexpr float kMargin = 0.06f; // share of the picture
    const Camera* const camera = Camera::Main();
    for (const auto& frame : camera ? World::Current().FindComponents<CameraFrame>() : std::vector<std::shared_ptr<CameraFrame>>())
        if (frame->m_id == p_place)
        {
            const glm::vec2 point(camera->WorldToView(frame->Owner().Position()));
            return std::min(point.x, point.y) > kMargin && std::max(point.x, point.y) < 1 - kMargin;
        }
    return false;
}
} // namespace

void DeploymentSystem::InitCamps()
{
    _newCampAnimation = Session::State() == UserState::EditingActive ? NextPlace(*Session::UserCurrent()) : "";
}

void DeploymentSystem::Update()
{
    const auto& sequence = GlobalDataManager::Data().m_sequenceNewCamp;
    if (_newCampAnimation.empty() || !sequence || OpenWorldmap::WorldmapDisplayed())
        return;
    const std::string place = std::exchange(_newCampAnimation, "");
    if (IsInPicture(place))
        return;
    const auto context = Value::Of({{"cameraFocus", place}}).AsDictionary();
    SequenceSystem::PlaySequence(sequence, context, *this, Owner(), nullptr);
}

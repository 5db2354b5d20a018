/*
 * Places, stores, restores and selects a token. Bind picks a default place and then lets the
 * squad's stored text override it; Load, which puts the scene object at that place, belongs after
 * it. JSON writes the fields in the order in which ReadStoredText reads them. The selection is one
 * static reference shared by the tokens: events about squads, orders and objects arrive here and
 * change the highlight, the timer or that reference.
 */
#include "battle/skill/SquadBonus.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/deployment/DeployPositionContainer.h"
#include "battle/deployment/DeploymentSystem.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/renderer/Renderer.h"
#include "plan/edit/TimerContainer.h"
#include "plan/order/StoredFields.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/look/MPC.h"
#include "session/SessionState.h"
#include "world/Map.h"

#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>
#include <glm/geometric.hpp>
#include <stdexcept>

namespace
{
constexpr glm::vec3 kBeforeSquad(0, 0, -4), kBesideEachOther(2, 0, 0), kBeforeOthers(0, 0, -2);
constexpr int kMostRows = 6; ///< so many squads may have left their tokens at one place
} // namespace

// The event carries no token, so listeners have to ask Selected(). The reference is therefore set
// before publishing.
void SquadBonus::SetSelected(const std::shared_ptr<SquadBonus>& p_bonus)
{
    _selectedSquadBonus = p_bonus;
    NotificationSystem::Publish(SquadBonusSelectionEvent());
}

std::shared_ptr<Sprite> SquadBonus::GetBonusIcon() const
{
    return *_kind.m_icon ? SpriteCollection::Get(_kind.m_icon) : nullptr;
}

// --- Its text ---

std::string SquadBonus::JSON() const
{
    const std::optional<int> detail = Detail();
    return fmt::format("{}_{}_{}", m_id, boost::describe::enum_to_string(_kind.m_type, ""), VectorText(m_deployPosition->m_position)) +
           (detail ? fmt::format("_{}", *detail) : "");
}

void SquadBonus::Bind(const std::shared_ptr<Squad>& p_squad)
{
    m_squad = p_squad;
    // Token 2 of a squad at (10, 0, 20) starts at (10, 0, 20) + (0, 0, -4) + 2 * (2, 0, 0) = (14,
    // 0, 16).
    glm::vec3 place = p_squad->Position() + kBeforeSquad + static_cast<float>(m_id) * kBesideEachOther;
    m_deployPosition->m_position = Map::NavMeshPositionFromMapPosition(place, "Walkable");
    // At the shore there is no room before the others: then beside them, towards the middle of the map.
    const glm::vec3 besideOthers = place.x > 0 ? -kBesideEachOther : kBesideEachOther;
    // Steps 1 to 5 move 2 further to the front, steps 6 to 11 move 2 sideways each. The steps add
    // up in place, which is never corrected to the walkable area, so a position that was pushed
    // back doesn't hold up the search. After step 11 the token stays where it is, even if it
    // covers another.
    for (int step = 1; step < 2 * kMostRows && CoversAnother(); ++step)
        m_deployPosition->m_position =
            Map::NavMeshPositionFromMapPosition(place += step < kMostRows ? kBeforeOthers : besideOthers, "Walkable");
    // Comes last, so that a stored position replaces the default one.
    ReadStoredText(*p_squad);
}

bool SquadBonus::CoversAnother() const
{
    // Less than the 2 between neighbours in kBesideEachOther, so tokens of one squad that stand
    // side by side don't count as covering each other.
    constexpr float kApart = 1.5f;
    // While a plan loads, its tokens must stand where a battle has them.
    if (Session::State() != UserState::EditingPassive || !Session::PlanEdited() || !DeploymentSystem::Init())
        return false;
    for (const auto& squad : Session::PlanEdited()->m_squads)
        for (const auto& bonus : squad->m_bonuses)
            if (const auto* const token = dynamic_cast<const SquadBonus*>(bonus.get());
                token && token != this && glm::distance(token->m_deployPosition->m_position, m_deployPosition->m_position) < kApart)
                return true;
    return false;
}

void SquadBonus::ReadStoredText(const Squad& p_squad)
{
    for (const std::string& text : p_squad.m_metaData)
    {
        const std::vector<std::string> fields = SplitFields(text);
        // Passes over texts with another number of fields before the fields are indexed below.
        if (!SuitsFields(fields.size()))
            continue;
        const int id = ReadWholeField(fields[0]);
        const BonusType type = ReadNameField<BonusType>(fields[1], "kind of token");
        // Id and kind must both match. The first text that fits is used and the rest are ignored;
        // if none fits, the default place from Bind remains.
        if (id != m_id || type != _kind.m_type)
            continue;
        Quorvel::Utils::TryParseVector3(fields[2], m_deployPosition->m_position); // a malformed position becomes (0, 0, 0)
        if (fields.size() > 3)
            SetDetail(ReadWholeField(fields[3]));
        return;
    }
}

// --- Its object ---

void SquadBonus::Load()
{
    NotificationSystem::Subscribe(this);
    const std::string name = std::string("skills/") + _kind.m_template;
    if (!Assets::HasTemplate(name))
        throw std::runtime_error(name + ": there is no such template");
    SceneObject& object = Instantiate(*Assets::LoadTemplate(name));
    object.SetPosition(m_deployPosition->m_position);
    m_sceneObject = object;

    // The token reacts to the player's input only in the plan editor; in other states it is just
    // shown.
    if (ElementInteraction* const interaction = Part<ElementInteraction>())
        interaction->Enable(Session::State() == UserState::EditingPassive);
    // Container and token refer to the same DeployPosition, so a place that is changed there is
    // also the one that JSON writes.
    if (DeployPositionContainer* const container = Part<DeployPositionContainer>())
        container->m_deployPosition = m_deployPosition;
    const HeroObjectSelection* const selection = Part<HeroObjectSelection>();
    if (selection && selection->m_meshSelection && m_squad && m_squad->m_hero)
        selection->m_meshSelection->OwnMaterial().SetColor(MPC::Instance().COLOR_OUTER_COLOR, m_squad->m_hero->m_heroBannerColor);
}

void SquadBonus::Unload()
{
    Destroy(m_sceneObject.Get());
}

void SquadBonus::HandleEvent(const DeployPositionUpdateEvent& p_event)
{
    // The event may concern another token's place, hence the comparison before the squad is marked
    // dirty.
    if (p_event.m_deployPosition == m_deployPosition && m_squad)
        m_squad->SetDirty(true);
}

void SquadBonus::PostSound(const std::string& p_event) const
{
    if (!p_event.empty())
        AudioGlobalEmitter::PostEvent(p_event, m_sceneObject.Get());
}

// --- Its selection ---

void SquadBonus::OnSquadSelection()
{
    ElementSelection* const highlight = Part<ElementSelection>();
    if (!highlight || !m_squad)
        return;
    // Order::Selected() is tested on its own first, because with no order selected a squad without
    // an order would otherwise match, null being equal to null.
    const bool isSelected = Squad::Selected().get() == m_squad.Get() || (Order::Selected() && Order::Selected() == m_squad->m_order);
    isSelected ? highlight->Select() : highlight->Unselect();
    DisplayTimer(isSelected);
}

void SquadBonus::OnObjectSelection(const Ref<SceneObject>& p_object)
{
    const auto selected = Selected();
    // Without the first test, an event that has no object would match a token that has none.
    if (m_sceneObject && p_object == m_sceneObject)
    {
        if (selected && selected.get() != this)
            selected->Unselect(); // the event may reach that token after it has lost the selection
        PostSound(GetSoundSelect());
        // Has to precede DisplayTimer, which asks Selected() whether this token is the selected
        // one.
        SetSelected(Share(*this));
        DisplayTimer(true);
    }
    else if (selected.get() == this)
        Unselect();
}

void SquadBonus::Unselect()
{
    PostSound(GetSoundUnselect());
    SetSelected(nullptr);
    DisplayTimer(false);
}

void SquadBonus::DisplayTimer(bool p_enable) const
{
    // Outside the plan editor there is no timer to show. The second argument of DisplayTime tells
    // a token that is selected itself from one whose squad or order is selected.
    TimerContainer* const timer = Session::State() == UserState::EditingPassive ? Part<TimerContainer>() : nullptr;
    if (timer)
        timer->DisplayTime(p_enable, Selected().get() == this);
}

#include "sequence/tutorial/LessonPlaces.h"

#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/Slider.h"
#include "plan/edit/GroupEdition.h"
#include "plan/order/ActiveOrderSystem.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/DialogDisplay.h"
#include "session/SessionState.h"
#include "world/Map.h"
#include "world/map/WorldMapPopup.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <limits>

namespace
{
constexpr int kTaughtSquad = 1; ///< index of the squad whose order the player plans
constexpr std::string_view kArrow = "Arrow";

SceneObject* FindShown(SceneObject& p_object, std::string_view p_place)
{
    if (p_object.IsDestroyed() || !p_object.IsActiveSelf())
        return nullptr;
    const std::size_t end = std::min(p_place.find('/'), p_place.size());
    if (p_object.Name() == p_place.substr(0, end))
        if (SceneObject* const found = end == p_place.size() ? &p_object : p_object.Find(p_place.substr(end + 1));
            found && found->IsActive())
            return found;
    for (const std::shared_ptr<SceneObject>& child : p_object.Children())
        if (SceneObject* const found = FindShown(*child, p_place))
            return found;
    return nullptr;
}

SceneObject* FindShown(std::string_view p_place)
{
    if (SceneObject* const popup = PopupSystem::CurrentPopup())
        return FindShown(*popup, p_place);
    for (const std::shared_ptr<SceneObject>& root : World::Current().Roots())
        if (SceneObject* const found = FindShown(*root, p_place))
            return found;
    return nullptr;
}

// --- Places in the scene ---

/// p_margin: the share of the view's width and height at each edge that doesn't count.
bool IsInView(const Camera& p_camera, const glm::vec3& p_place, const glm::vec2& p_margin)
{
    const glm::vec2 view(p_camera.WorldToView(p_place));
    return glm::all(glm::greaterThan(view, p_margin)) && glm::all(glm::lessThan(view, 1.0f - p_margin));
}

/// Whether a finger can reach the place without moving the view.
bool IsInReach(const Camera& p_camera, const glm::vec3& p_place)
{
    return IsInView(p_camera, p_place, {0.03f, 0.04f});
}

/// Whether a script moves the view, or a finger may be moving it.
bool IsMoving(const Camera& p_camera)
{
    const auto* const pan = p_camera.GetComponent<CameraPan>();
    return pan && (pan->IsOverridden() || !Input::Touches().empty());
}

/// Where in the view the start of a drag should lie. Both points are shares of the view's width and height.
glm::vec2 BestStart(const glm::vec2& p_from, const glm::vec2& p_to)
{
    constexpr glm::vec2 kLeast{0.2f, 0.35f}, kMost{0.8f, 0.8f}; // the speech bubble is at the lower edge
    const glm::vec2 way = p_to - p_from;
    glm::vec2 start = 0.5f - way * 0.5f;
    start.y = std::max(start.y, kLeast.y - way.y); // the end stays above the bubble, too
    return glm::clamp(start, kLeast, kMost);       // a drag longer than the view leaves it at its end
}

/// Moves the view so that both ends of a drag are in reach, and above the speech bubble if possible. For a tap, both ends are the same.
/// Does nothing during a touch or while a script moves the view.
void BringIntoView(const Camera& p_camera, const glm::vec3& p_from, const glm::vec3& p_to)
{
    constexpr float kTime = 0.8f, kSpeech = 0.3f;
    constexpr glm::vec2 kEdge{0.12f, 0.2f}, kLeastMove{0.05f};
    const glm::vec2 from(p_camera.WorldToView(p_from)), to(p_camera.WorldToView(p_to));
    const bool isClear = from == to || std::min(from.y, to.y) > kSpeech;
    auto* const pan = p_camera.GetComponent<CameraPan>();
    if (!pan || IsMoving(p_camera) || (isClear && IsInView(p_camera, p_from, kEdge) && IsInReach(p_camera, p_to)))
        return;
    const glm::vec3 diagonal = pan->TopRight() - pan->BottomLeft();
    const glm::vec2 size(diagonal.x, diagonal.z);
    const Rect reach = pan->Reach();
    const glm::vec2 move = glm::clamp((from - BestStart(from, to)) * size, reach.m_min, reach.Max());
    // Without a least move, the view would never come to rest at the edge of the map, or for a drag that is longer than the view.
    if (glm::any(glm::greaterThan(glm::abs(move), kLeastMove * size)))
        pan->SetDestination(p_camera.Owner().Position() + glm::vec3(move.x, 0, move.y), true, kTime);
}

FingerWay OnScreen(const Camera& p_camera, const glm::vec3& p_from, const glm::vec3& p_to)
{
    const glm::vec2 size(p_camera.PixelSize());
    FingerWay way{glm::vec2(p_camera.WorldToScreen(p_from)), glm::vec2(p_camera.WorldToScreen(p_to)), IsMoving(p_camera)};
    if (IsInReach(p_camera, p_to))
        return way;
    // A drag that leads off the screen ends at its edge; from there the next drag goes on.
    const glm::vec2 whole = way.m_to - way.m_from;
    const glm::vec2 room = glm::clamp(way.m_to, size * 0.08f, size * 0.86f) - way.m_from;
    float share = 1;
    for (const int axis : {0, 1})
        if (whole[axis] != 0)
            share = std::min(share, room[axis] / whole[axis]);
    way.m_to = way.m_from + whole * std::max(share, 0.0f);
    return way;
}

std::optional<FingerWay> InScene(const glm::vec3& p_from, const std::optional<glm::vec3>& p_to = {})
{
    const Camera* const camera = Camera::Main();
    if (!camera)
        return {};
    const glm::vec3 to = p_to.value_or(p_from);
    BringIntoView(*camera, p_from, to);
    return OnScreen(*camera, p_from, to);
}

bool IsAshore(const SquadGroup& p_group)
{
    return p_group.m_move && !p_group.m_units.empty() &&
           std::ranges::none_of(p_group.m_units, [](const Ref<Unit>& p_unit) { return p_unit && p_unit->HasFlag(UnitFlag::OnTurtle); });
}

/// Whether an attacking squad is ashore, has no order and can follow one now.
bool Waits(const SquadGroup& p_group)
{
    return p_group.m_team == TeamPlayer::Active && IsAshore(p_group) && !p_group.m_move->HasDestination() && p_group.CanFollowActiveOrder();
}

const Objective* NextPoint(const glm::vec3& p_from)
{
    float nearest = std::numeric_limits<float>::max();
    const Objective* next = nullptr;
    for (const Ref<Objective>& point : Objective::m_allObjectives)
        if (const float distance = point ? glm::distance(point->Owner().Position(), p_from) : nearest;
            distance < nearest && point->m_owner == ObjectiveOwner::PlayerPassive)
        {
            nearest = distance;
            next = point.Get();
        }
    return next;
}

std::optional<FingerWay> Orders()
{
    if (BattleSystem::Status() != BattleStatus::InBattle || Session::State() != UserState::PlayingActive)
        return {};
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
        if (Waits(*group))
            if (const Objective* const point = NextPoint(group->m_move->Centroid()))
                return InScene(group->m_move->Centroid(), point->Owner().Position());
    return {};
}

/// The nearest squad in view on which the hero of p_group can use the power; null when there is none.
const SquadGroup* PowerTarget(const Camera& p_camera, const SquadGroup& p_group)
{
    constexpr glm::vec2 kMargin{0.03f, 0.03f};
    const SquadGroup* target = nullptr;
    const auto distance = [&](const SquadGroup& p_other) { return glm::distance(p_other.m_move->Centroid(), p_group.m_move->Centroid()); };
    for (const std::shared_ptr<SquadGroup>& other : SquadGroup::m_allGroups)
        if (IsAshore(*other) && ActiveOrderSystem::CanCharge(p_group, *other, p_group.m_hero->m_unitData->m_chargeType) &&
            IsInView(p_camera, other->m_move->Centroid(), kMargin) && (!target || distance(*other) < distance(*target)))
            target = other.get();
    return target;
}

/// Considers only squads in view, and doesn't move the view. Powers against enemies come first.
std::optional<FingerWay> Power()
{
    const Camera* const camera = Camera::Main();
    if (!camera || Session::State() != UserState::PlayingActive)
        return {};
    const SquadGroup *from = nullptr, *to = nullptr;
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
        if (ActiveOrderSystem::CanUsePower(*group) && IsAshore(*group) && IsInView(*camera, group->m_move->Centroid(), {}))
            if (const SquadGroup* const target = PowerTarget(*camera, *group); target && (!to || to->m_team == TeamPlayer::Active))
            {
                from = group.get();
                to = target;
            }
    return from ? std::optional(OnScreen(*camera, from->m_move->Centroid(), to->m_move->Centroid())) : std::nullopt;
}

std::optional<FingerWay> Banner(const std::string& p_tag)
{
    const auto group = SquadGroup::Find(TeamPlayer::Passive, kTaughtSquad);
    const SceneObject* const banner = group && group->m_groupEdition ? group->m_groupEdition->OrderObject.Get() : nullptr;
    const SceneObject* const goal = p_tag.empty() ? nullptr : World::Current().FindWithTag(p_tag);
    const glm::vec3 kCloth{0, 1, 0}; // where a finger grabs the banner
    if (!banner)
        return {};
    return InScene(banner->Position() + kCloth, goal ? std::optional(goal->Position() + kCloth) : std::nullopt);
}

std::optional<FingerWay> Wheel(int p_seconds)
{
    const SceneObject* const object = FindShown("TimeWheel/Wheel");
    const auto* const wheel = object ? object->GetComponent<Slider>() : nullptr;
    const auto map = Session::MapCurrent();
    if (!wheel || !wheel->m_handle || !map || map->m_time <= 0)
        return {};
    const Rect orbit = wheel->m_handle->ParentRect()->ScreenRect();
    const auto at = [&](float p_turn)
    {
        return orbit.Center() +
               orbit.m_size * 0.5f * glm::vec2(std::sin(p_turn * glm::two_pi<float>()), std::cos(p_turn * glm::two_pi<float>()));
    };
    // The wheel ends at the top, and a finger turns it the shorter way round: a longer way back takes several turns.
    constexpr float kLongest = 0.4f;
    const float begin = wheel->m_value / wheel->m_turn;
    const float rest = static_cast<float>(p_seconds) / static_cast<float>(map->m_time) - begin;
    return FingerWay{at(begin), at(begin + std::clamp(rest, -kLongest, kLongest))};
}

// --- All places ---

/// The centre of an object on the screen; for an arrow, of its parent, at which it points. Moves the camera to objects in the scene.
std::optional<FingerWay> PointOf(const SceneObject& p_object)
{
    const SceneObject& object = p_object.Name() == kArrow && p_object.Parent() ? *p_object.Parent() : p_object;
    const auto* const rect = object.GetComponent<RectTransform>();
    const Canvas* const canvas = rect ? rect->GetCanvas() : nullptr;
    if (!canvas || canvas->m_mode == CanvasMode::World)
        if (const auto way = InScene(object.Position()); !canvas)
            return way;
    const glm::vec2 point = rect->ScreenRect().Center();
    return FingerWay{point, point};
}

std::optional<FingerWay> Speech()
{
    const DialogDisplay* const speech = DialogDisplay::Current();
    const SceneObject* const sign = speech ? speech->SkipSign() : nullptr;
    return sign ? PointOf(*sign) : std::nullopt;
}

/// None while a window is open, because it covers these places.
std::optional<FingerWay> FindSpecial(const std::string& p_name, const std::string& p_argument)
{
    if (PopupSystem::DisplayingPopup())
        return {};
    return p_name == "@speech" ? Speech() : p_name == "@orders" ? Orders() : p_name == "@power" ? Power() : Banner(p_argument);
}

/// Closes the card of a marker when it covers this point of the world map, because it would catch the tap. A card with "Attack!" stays.
void Uncover(const glm::vec2& p_point)
{
    // While the map glides to the card's marker, the card may still move away.
    if (WorldMapPopup::IsPoiPopupAt(p_point) && !WorldMapPopup::IsGliding() && !PopupSystem::DisplayingPopup() && !FindShown("Go/Attack"))
        WorldMapPopup::ClosePoiPopup();
}

std::optional<FingerWay> FindOne(const std::string& p_place)
{
    const std::size_t space = std::min(p_place.find(' '), p_place.size());
    const std::string name = p_place.substr(0, space);
    const std::string argument = p_place.substr(std::min(space + 1, p_place.size()));
    if (name == "@wheel")
        return Wheel(std::atoi(argument.c_str()));
    if (name.starts_with('@'))
        return FindSpecial(name, argument);
    if (p_place == kArrow && !PopupSystem::DisplayingPopup())
        return {}; // buildings have arrows, too
    const SceneObject* const object = FindShown(p_place);
    const auto way = object ? PointOf(*object) : std::nullopt;
    if (way)
        Uncover(way->m_from);
    return way;
}
} // namespace

std::optional<FingerWay> LessonPlaces::Find(const std::vector<std::string>& p_places)
{
    for (const std::string& place : p_places)
        if (const auto way = FindOne(place))
            return way;
    return PopupSystem::DisplayingPopup() ? FindOne("Close") : std::nullopt;
}

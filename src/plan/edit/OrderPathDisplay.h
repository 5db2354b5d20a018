#pragma once
// Draws the path of a squad's order over the ground, and keeps the marker of its waypoint on it. Belongs on the banner.
#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"

#include <glm/vec3.hpp>
#include <vector>

class ActiveOrderDisplay;
class Renderer;
class SplineTrailRenderer;

class OrderPathDisplay
    : public Component,
      public Hears<OrderPathDisplay, SquadEditionEvent, SquadSelectionEvent, OrderSelectionEvent, SquadBonusSelectionEvent>
{
public:
    // Rough limits for a drawn path: the most points, and the fewest metres between them.
    static constexpr int kMostPoints = 50;
    static constexpr float kPointDistance = 2;

    std::shared_ptr<SceneObject> m_waypointTemplate; ///< the marker, with an OrderEdition
    std::shared_ptr<SceneObject> m_trailTemplate;    ///< with a SplineTrailRenderer and an ActiveOrderDisplay; pooled

    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const SquadEditionEvent& p_event);
    void HandleEvent(const SquadSelectionEvent&) { UpdateColor(false); }
    void HandleEvent(const OrderSelectionEvent&) { UpdateColor(false); }
    void HandleEvent(const SquadBonusSelectionEvent&) { UpdateColor(false); }

    void SetSquad(const std::shared_ptr<Squad>& p_squad);

private:
    void InitPath();
    void RemoveTrail();
    void UpdatePath();
    /// The corners of the whole path; empty when a part of it can't be found.
    std::vector<glm::vec3> FindWay() const;
    void UpdateColor(bool p_isNew);

    Ref<Squad> _squad;
    Ref<SceneObject> _trailObject;
    Ref<SplineTrailRenderer> _trailRenderer;
    Ref<ActiveOrderDisplay> _activeOrderDisplay;
    std::vector<Ref<Renderer>> _normalRenderers; ///< of the normal look; while the squad isn't selected, only the first is on

    BOOST_DESCRIBE_CLASS(OrderPathDisplay, (Component), (m_waypointTemplate, m_trailTemplate), (), ())
};

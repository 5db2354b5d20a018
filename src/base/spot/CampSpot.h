#pragma once
// A place in the camp. A unit that is linked to it walks there, turns to the spot's direction and plays its sequence. At a door, the unit
// goes inside and is removed.
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>
#include <glm/vec3.hpp>
#include <vector>

class SequenceData;
class Unit;

enum class CampSpotType
{
    Normal = 0,
    Training = 1,
    Building = 2 ///< a door
};
BOOST_DESCRIBE_ENUM(CampSpotType, Normal, Training, Building)

class CampSpot : public Component
{
public:
    CampSpotType m_type = CampSpotType::Normal;
    std::shared_ptr<SequenceData> m_sequenceOnEnter; ///< played on a unit that has arrived; without one, the unit stands still
    std::vector<Ref<SceneObject>> m_targetsOnEnter;  ///< "@targets" of that sequence
    std::shared_ptr<SequenceData> m_sequenceOnExit;  ///< played on a unit that leaves

    void Update() override;

    bool Empty() const { return _units.empty(); }
    bool HasSettled() const { return _unitReachSpot; } ///< the unit linked last has arrived and turned to the spot's direction
    /// The first linked unit; null when there is none.
    std::shared_ptr<::Unit> Unit() const { return Empty() ? nullptr : _units.front().Lock(); }

    /// Sends the unit to this spot and returns the spot's position.
    glm::vec3 Link(const std::shared_ptr<::Unit>& p_unit);
    /// Releases all linked units.
    void Release();

private:
    void Settle(const std::shared_ptr<::Unit>& p_unit);
    void Release(::Unit& p_unit);

    std::vector<Ref<::Unit>> _units; ///< a door takes any number, the others one
    bool _unitReachSpot = false;     ///< see HasSettled

    BOOST_DESCRIBE_CLASS(CampSpot, (Component), (m_type, m_sequenceOnEnter, m_targetsOnEnter, m_sequenceOnExit), (), ())
};

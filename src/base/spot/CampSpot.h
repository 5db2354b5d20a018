#pragma once
// One place in the camp. Units that are linked to it walk there, turn the way it looks, and live there by its sequences; at
// a door they go inside and are gone.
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
    std::shared_ptr<SequenceData> m_sequenceOnEnter; ///< played on a unit that has settled; without one it stands still
    std::vector<Ref<SceneObject>> m_targetsOnEnter;  ///< "@targets" of that sequence
    std::shared_ptr<SequenceData> m_sequenceOnExit;  ///< played on a unit that may go

    void Update() override;

    bool Empty() const { return _units.empty(); }
    bool HasSettled() const { return _unitReachSpot; } ///< whoever is linked stands there
    /// The first that is linked, null when there is none.
    std::shared_ptr<::Unit> Unit() const { return Empty() ? nullptr : _units.front().Lock(); }

    /// Sends the unit here, and tells where that is.
    glm::vec3 Link(const std::shared_ptr<::Unit>& p_unit);
    /// Lets everybody go.
    void Release();

private:
    void Settle(const std::shared_ptr<::Unit>& p_unit);
    void Release(::Unit& p_unit);

    std::vector<Ref<::Unit>> _units; ///< a door takes any number, the others one
    bool _unitReachSpot = false;     ///< and looks the right way

    BOOST_DESCRIBE_CLASS(CampSpot, (Component), (m_type, m_sequenceOnEnter, m_targetsOnEnter, m_sequenceOnExit), (), ())
};

#pragma once
// The places of the camp's idle units of one kind, or of all heroes: the CampSpots below this object.
//
// A unit is linked to a spot until it joins a squad. Now and then, it strolls to another one. When the camp opens, trained troops appear at
// this object's position, heroes at their spots.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <vector>

class CampSpot;
enum class CampSpotType;
class Unit;
class UnitData;

class SpotCollection : public Component
{
public:
    std::shared_ptr<UnitData> m_unit; ///< null: the places of all heroes
    float m_strollPeriod = 0;         ///< seconds between two strolls; 0: the units stay

    /// The places for units of this kind. Null when the kind has none, and always outside the camp.
    static SpotCollection* SpotCollectionForUnit(const std::shared_ptr<UnitData>& p_unitData);
    static void ReleaseSpot(const std::shared_ptr<Unit>& p_unit);

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    bool HasEmptySpot() const;
    CampSpot* SpotTraining() const;    ///< null when there is none
    SceneObject* SpotBuilding() const; ///< the door, through which units come and go; null when there is none

    /// Sends the unit to a free spot, else to the door, and returns that position; this object's when there is neither.
    glm::vec3 LinkToSpot(const std::shared_ptr<Unit>& p_unit, bool p_training);
    /// Finds the active spots again and links the idle units to them. Call it after showing or hiding spots.
    void UpdateCampSpots();
    /// Two random spots exchange their units. Either may be free.
    void Stroll();

private:
    CampSpot* FirstOf(CampSpotType p_type, bool p_empty) const;
    bool Takes(const UnitData& p_unitData) const;

    static inline std::vector<SpotCollection*> _allSpotCollection; ///< all that exist now

    std::vector<Ref<CampSpot>> _spots;

    BOOST_DESCRIBE_CLASS(SpotCollection, (Component), (m_unit, m_strollPeriod, UpdateCampSpots, Stroll), (), ())
};

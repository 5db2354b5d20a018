#pragma once
// Where the camp's idle units of one kind stand: the CampSpots below this object. Only the camp has some.
//
// A unit is linked to its spot until it joins a squad. The collection's own place is where such units come from. Now and then
// somebody strolls to another spot.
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
    std::shared_ptr<UnitData> m_unit; ///< none: these are the heroes'
    float m_strollPeriod = 0;         ///< seconds between two strolls; 0: everybody stays

    /// Null where its kind has none, and everywhere but in the camp.
    static SpotCollection* SpotCollectionForUnit(const std::shared_ptr<UnitData>& p_unitData);
    static void ReleaseSpot(const std::shared_ptr<Unit>& p_unit);

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    bool HasEmptySpot() const;
    CampSpot* SpotTraining() const;    ///< null when there is none
    SceneObject* SpotBuilding() const; ///< the door, through which units come and go; null when there is none

    /// Sends the unit to a free place of these, or through the door, and tells where that is.
    glm::vec3 LinkToSpot(const std::shared_ptr<Unit>& p_unit, bool p_training);
    /// Gathers the active spots anew and gives every idle unit one of them. For content that shows or hides some.
    void UpdateCampSpots();
    /// Two spots exchange whom they hold; one of them may be free.
    void Stroll();

private:
    CampSpot* FirstOf(CampSpotType p_type, bool p_empty) const;
    bool Takes(const UnitData& p_unitData) const;

    static inline std::vector<SpotCollection*> _allSpotCollection; ///< that are awake

    std::vector<Ref<CampSpot>> _spots;

    BOOST_DESCRIBE_CLASS(SpotCollection, (Component), (m_unit, m_strollPeriod, UpdateCampSpots, Stroll), (), ())
};

#pragma once
// Shows how many soldiers of a camp are still to be trained, in the camp, and with the attack army.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/BuildingEvents.h"

#include <memory>

class Text;
class UnitData;
struct CampEvolution;

class UnitInfoDisplay : public Component,
                        public Hears<UnitInfoDisplay, CampUpgradeEvent>
{
public:
    // All parts are optional.
    Ref<SceneObject> m_root; ///< hidden when the popup was not opened from a camp
    Ref<Text> m_inTrainingLabel, m_inCampLabel, m_onTurtlesLabel;
    Ref<Text> m_inTraining, m_inCamp, m_onTurtles;

    void Start() override;
    void FixedUpdate() override { UpdateDisplay(); }
    void HandleEvent(const CampUpgradeEvent& p_event);

    void SetData(const std::shared_ptr<UnitData>& p_unit, const std::shared_ptr<CampEvolution>& p_campEvolutionData);

private:
    void UpdateDisplay();

    std::shared_ptr<UnitData> _unit;
    std::shared_ptr<CampEvolution> _campEvolutionData;

    BOOST_DESCRIBE_CLASS(UnitInfoDisplay, (Component),
                         (m_root, m_inTrainingLabel, m_inCampLabel, m_onTurtlesLabel, m_inTraining, m_inCamp, m_onTurtles), (), ())
};

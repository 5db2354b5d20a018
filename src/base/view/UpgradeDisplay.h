#pragma once
// The model of a building, which grows with its level, and the sign over it that a better one can be had.
//
// The levels are either parts of it, marked with a CampNode, or templates of their own ("Tower_3"). A change may be played: an
// effect then covers the building and posts "CampDisplayUpdate" when the new model is to appear.
#include "core/event/Notification.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>

class Animator;

class UpgradeDisplay : public Component
{
public:
    int m_level = -1;               ///< -1: nothing is shown yet
    bool m_modeInstantiate = false; ///< each level has a template
    std::string m_prefix;           ///< of the names of those templates
    Callbacks m_onDisplayChange;    ///< at the end of a frame in which another level appeared
    Callbacks m_onUpgrade;          ///< when a change that was played has landed

    std::shared_ptr<SceneObject> m_UpgradeFXObject;     ///< the effect's template; without one no change is played
    std::shared_ptr<SceneObject> m_upgradeSignTemplate; ///< its animator has the bool "IsVisible"; may be none
    glm::vec3 m_upgradeSignPos{0};                      ///< of all signs; each level's model lifts it over its roof

    void Awake() override;
    void OnDestroy() override;

    void SetLevel(int p_newLevel, bool p_animated);
    void UpdateUpgradeSign(bool p_enable);
    /// Hears "CampDisplayUpdate".
    void Upgrade(const Quorvel::Notification& p_notification);

private:
    void ChangeLevel();
    void UpdateDisplay();
    void CreateModel();
    void MeasureRoof();
    Routine TellDisplayChange();

    int _upgradingToLevel = -1; ///< asked for last
    bool _upgrading = false;    ///< a change that is played waits for the effect
    bool _isVisible = false;    ///< the sign
    Ref<SceneObject> _model;    ///< made from a level's template
    Ref<SceneObject> _upgradeSignInstance;
    Ref<Animator> _upgradeSignAnimator;

    BOOST_DESCRIBE_CLASS(UpgradeDisplay, (Component),
                         (m_modeInstantiate, m_prefix, m_onDisplayChange, m_onUpgrade, m_UpgradeFXObject, m_upgradeSignTemplate,
                          m_upgradeSignPos),
                         (), ())
};

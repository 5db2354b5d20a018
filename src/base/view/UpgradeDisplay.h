#pragma once
// The model of a building, which grows with its level, and the sign over it when an upgrade can be bought.
//
// The levels are either child objects with a CampNode, or templates of their own ("Tower_3"). A change can be animated: then an effect
// covers the building and posts "CampDisplayUpdate" when the new model must appear.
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
    std::string m_prefix;           ///< start of the templates' names
    Callbacks m_onDisplayChange;    ///< runs at the end of a frame in which the level changed
    Callbacks m_onUpgrade;          ///< runs when an animated change shows the new model

    std::shared_ptr<SceneObject> m_UpgradeFXObject;     ///< the effect's template; without one, no change is animated
    std::shared_ptr<SceneObject> m_upgradeSignTemplate; ///< its animator has the bool "IsVisible"; optional
    glm::vec3 m_upgradeSignPos{0};                      ///< position of all signs; raised over the roof of each level's model

    void Awake() override;
    void OnDestroy() override;

    void SetLevel(int p_newLevel, bool p_animated);
    void UpdateUpgradeSign(bool p_enable);
    /// Handles "CampDisplayUpdate".
    void Upgrade(const Quorvel::Notification& p_notification);

private:
    void ChangeLevel();
    void UpdateDisplay();
    void CreateModel();
    void MeasureRoof();
    Routine TellDisplayChange();

    int _upgradingToLevel = -1; ///< the level set last
    bool _upgrading = false;    ///< an animated change waits for the effect
    bool _isVisible = false;    ///< whether the sign is shown
    Ref<SceneObject> _model;    ///< made from a level's template
    Ref<SceneObject> _upgradeSignInstance;
    Ref<Animator> _upgradeSignAnimator;

    BOOST_DESCRIBE_CLASS(UpgradeDisplay, (Component),
                         (m_modeInstantiate, m_prefix, m_onDisplayChange, m_onUpgrade, m_UpgradeFXObject, m_upgradeSignTemplate,
                          m_upgradeSignPos),
                         (), ())
};

#pragma once
// Selects the player's squad under a finger, as long as the finger is down. A short tap opens the squad's editor, in the camp and for
// plans. Where squads overlap, each press takes the next of them.
//
// Every scene in which squads can be touched has one GroupSelectionSystem.
#include "engine/object/Component.h"
#include "presentation/input/IInputController.h"

#include <glm/vec2.hpp>

class Camera;
class SquadGroup;

class GroupSelectionSystem : public Component,
                             public IInputController
{
public:
    static inline bool GroupManuallySelected = false; ///< a finger is down that began on a squad

    bool m_enabled = false; ///< every squad can be selected; set by Start, but not for a plan during the tutorial

    // --- For the tutorial ---
    static void Enable(bool p_enable);
    /// Sets the index of the only squad that can be selected after Enable(false); -1: none.
    static void EnableOnlyForSquad(int p_index);

    /// The group of the selected squad; null when no squad is selected, or when it has no units in the scene.
    static std::shared_ptr<SquadGroup> SelectedGroup();
    static bool CanEditSquad();

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    /// A finger that began on a squad may be lifted over a button.
    bool PassThrowUI() const override { return GroupManuallySelected; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    std::shared_ptr<SquadGroup> SelectGroup(const Camera& p_camera);
    bool IsAllowed(const SquadGroup& p_group) const;

    static inline Ref<GroupSelectionSystem> _instance;
    static inline Ref<SquadGroup> _selected; ///< the group found at the last press

    glm::vec2 _lastMousePos{0}; ///< position of the press
    bool _drag = false;
    double _timeClick = 0; ///< time of the press, in real time
    int _enabledOnlySquadIndex = -1;
    int _clickIndex = 0; ///< the last m_clickPriority that was given to a group

    BOOST_DESCRIBE_CLASS(GroupSelectionSystem, (Component), (), (), ())
};

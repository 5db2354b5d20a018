#pragma once
// Marks the hero of the selected squad on the screen, while other squads of the same side touch that squad.
#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class Image;
class RectTransform;

class BattleSquadSelection : public Component,
                             public Hears<BattleSquadSelection, SquadSelectionEvent>
{
public:
    Ref<SceneObject> m_wrapper;            ///< the sign
    Ref<RectTransform> m_wrapperTransform; ///< the sign's place, in the rectangle of its parent
    Ref<Image> m_heroImage;                ///< the hero's portrait
    float m_offset = 3;                    ///< extra metres above the hero when the camera is farthest away
    float m_baseOffset = 2;                ///< metres above the hero at any distance

    void Start() override;
    void LateUpdate() override;
    void HandleEvent(const SquadSelectionEvent& p_event);

private:
    void Place(const glm::vec3& p_hero);

    Ref<Squad> _squad;

    BOOST_DESCRIBE_CLASS(BattleSquadSelection, (Component), (m_wrapper, m_wrapperTransform, m_heroImage, m_offset, m_baseOffset), (), ())
};

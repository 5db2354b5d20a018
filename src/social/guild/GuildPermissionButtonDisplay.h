#pragma once
// What the player can do with a member of his guild: a small popup beside the member's row. It is a part of the page.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>
#include <string>

class Animator;
class GuildMember;
class RectTransform;
class Value;

class GuildPermissionButtonDisplay : public Component
{
public:
    Ref<SceneObject> m_promoteButton, m_demoteButton, m_kickButton;
    Ref<RectTransform> m_arrowRect; ///< points at the row
    Ref<Animator> m_animator;       ///< states "Open" and "Close"; may be absent

    std::shared_ptr<GuildMember> Member;

    bool IsOpen() const { return Owner().IsActiveSelf(); }
    /// Offers what the player may do with him.
    void UpdateWithGuildMember(const std::shared_ptr<GuildMember>& p_member);
    /// As close to a point of the screen (pixels) as it fits.
    void SetPosition(const glm::vec2& p_position);
    void Open();
    void Close();
    void CloseImmediate() { Owner().SetActive(false); }
    /// Called by the end of the closing animation.
    void OnCloseAnimationEnd() { CloseImmediate(); }

    // --- Bound to the buttons ---
    void OnButtonShowProfile();
    void OnButtonPromote();
    void OnButtonDemote();
    void OnButtonKick();

private:
    void PointAt(float p_height);

    BOOST_DESCRIBE_CLASS(GuildPermissionButtonDisplay, (Component),
                         (m_promoteButton, m_demoteButton, m_kickButton, m_arrowRect, m_animator, Open, Close, CloseImmediate,
                          OnCloseAnimationEnd, OnButtonShowProfile, OnButtonPromote, OnButtonDemote, OnButtonKick),
                         (), ())
};

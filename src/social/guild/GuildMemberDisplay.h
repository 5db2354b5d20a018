#pragma once
// The texts in the row of a guild's member.
#include "engine/object/Component.h"

class GuildMember;
class Text;

class GuildMemberDisplay : public Component
{
public:
    Ref<SceneObject> m_WrapperTrophies;                               ///< shown for members who have trophies
    Ref<SceneObject> m_WrapperNotRanked;                              ///< shown for all others
    Ref<Text> m_positionText, m_nameText, m_rankText, m_trophiesText; ///< each may be absent

    /// p_position counts from 0.
    void UpdateWith(const std::shared_ptr<GuildMember>& p_member, int p_position);

private:
    BOOST_DESCRIBE_CLASS(GuildMemberDisplay, (Component),
                         (m_WrapperTrophies, m_WrapperNotRanked, m_positionText, m_nameText, m_rankText, m_trophiesText), (), ())
};

#pragma once
// The buttons of a guild's page: ask to join, leave, close. Whoever can't join learns why when he tries.
#include "engine/object/Component.h"

#include <string>

class Guild;
class Text;
class Value;

class GuildMembershipDisplay : public Component
{
public:
    bool m_userGuild = false; ///< the player's own from the start
    Ref<SceneObject> m_joinButton, m_leaveButton;
    Ref<Text> m_joinButtonText;
    Ref<SceneObject> m_unavailableJoinButton; ///< lies over the join button and says why not
    Ref<SceneObject> m_closeButton;
    Ref<SceneObject> m_loadingContainer;

    void Start() override;

    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild);

    // --- Bound to the buttons ---
    void Join();
    void JoinError();
    void Leave();
    void Close();

private:
    void SendLeave();
    void ShowLoading(bool p_isLoading);

    bool _isUserGuild = false;
    bool _joinRequestSent = false; ///< accepted or not: another try needs a new page
    std::shared_ptr<Guild> _guild;
    std::string _requestErrorCode; ///< of the last refusal; empty: none

    BOOST_DESCRIBE_CLASS(GuildMembershipDisplay, (Component),
                         (m_userGuild, m_joinButton, m_leaveButton, m_joinButtonText, m_unavailableJoinButton, m_closeButton,
                          m_loadingContainer, Join, JoinError, Leave, Close),
                         (), ())
};

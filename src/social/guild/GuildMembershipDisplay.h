#pragma once
// The buttons of a guild's page: join, leave, close. If the player can't join, a tap on the join button shows why.
#include "engine/object/Component.h"

#include <string>

class Guild;
class Text;
class Value;

class GuildMembershipDisplay : public Component
{
public:
    bool m_userGuild = false; ///< shows the player's guild, unless UpdateWithGuild was called first
    Ref<SceneObject> m_joinButton, m_leaveButton;
    Ref<Text> m_joinButtonText;
    Ref<SceneObject> m_unavailableJoinButton; ///< covers the join button; a tap shows why the player can't join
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
    /// Locks the join button after an accepted request or a guild's refusal. After any other failure, the player may try again.
    void HandleJoin(const Value& p_reply, bool p_success);
    void SendLeave();
    void ShowLoading(bool p_isLoading);

    bool _isUserGuild = false;
    bool _joinRequestSent = false; ///< the guild has the request, or has refused it
    std::shared_ptr<Guild> _guild;
    std::string _requestErrorCode; ///< failure code of the guild's refusal; empty for none

    BOOST_DESCRIBE_CLASS(GuildMembershipDisplay, (Component),
                         (m_userGuild, m_joinButton, m_leaveButton, m_joinButtonText, m_unavailableJoinButton, m_closeButton,
                          m_loadingContainer, Join, JoinError, Leave, Close),
                         (), ())
};

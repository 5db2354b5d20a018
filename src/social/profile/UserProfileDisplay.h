#pragma once
// Any player's profile: guild, league, ranks, victories and heroes. ShowProfile opens it as a popup, or inside a screen that has a
// UserProfileRoot. The name shows at once, the rest after the server's reply.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/profile/ProfileEvents.h"

#include <string>
#include <string_view>
#include <vector>

class GuildBannerDisplay;
class Image;
class Text;
class UserProfile;
class Value;

class UserProfileDisplay : public Component,
                           public Hears<UserProfileDisplay, CloseProfileDisplayEvent>
{
public:
    static inline Ref<SceneObject> Root; ///< parent of profiles inside a screen; null when all open as popups

    // All may be absent.
    Ref<SceneObject> m_closeButton;
    Ref<Text> m_userName, m_guildName, m_guildRank;
    Ref<SceneObject> m_guildProfileButton;
    Ref<GuildBannerDisplay> m_bannerDisplay;
    Ref<Text> m_currentTrophies;
    Ref<Image> m_leagueIcon;
    Ref<Text> m_leagueName;
    Ref<SceneObject> m_worldRankingContainer, m_bestWorldRankingContainer, m_previusWorldRankingContainer;
    Ref<Text> m_bestWorldRanking, m_previusWorldRanking, m_imperialTrophies, m_highestTrophies;
    Ref<Image> m_highestLeagueReachedIcon;
    Ref<Text> m_activeWins, m_passiveWins, m_favoriteHeroName, m_ownedHeroes;
    Ref<SceneObject> m_lineUpContainer;
    std::shared_ptr<SceneObject> m_lineUpCell; ///< template of a squad: its first image is the hero, its first text the troop
    std::vector<Ref<SceneObject>> m_hideWhenLoading;
    Ref<SceneObject> m_loadingContainer;

    /// With p_fullscreen, always opens a popup. Null when the template is missing.
    static UserProfileDisplay* ShowProfile(const std::string& p_userID, const std::string& p_userName, bool p_fullscreen,
                                           std::string_view p_popup);

    void Start() override { NotificationSystem::Subscribe(this); }
    void OnDestroy() override;
    void HandleEvent(const CloseProfileDisplayEvent&);

    const std::string& UserID() const { return m_userID; }
    void UpdateWithUserID(const std::string& p_userID);
    void UpdateWithUserName(const std::string& p_userName);
    /// For m_guildProfileButton. Does nothing.
    void OpenGuildProfile() {}

    /// The rank as text: "1st", "22nd".
    static std::string GetPosition(int p_position);

private:
    void Embed();
    void ShowLoading(bool p_isLoading);
    void ShowStatus() const;
    void ShowWorldRanking() const;
    void ShowStatistics() const;
    void ShowLineUp() const;

    std::shared_ptr<UserProfile> _userProfile;
    std::string m_userID;

    BOOST_DESCRIBE_CLASS(UserProfileDisplay, (Component),
                         (m_closeButton, m_userName, m_guildName, m_guildRank, m_guildProfileButton, m_bannerDisplay, m_currentTrophies,
                          m_leagueIcon, m_leagueName, m_worldRankingContainer, m_bestWorldRankingContainer, m_previusWorldRankingContainer,
                          m_bestWorldRanking, m_previusWorldRanking, m_imperialTrophies, m_highestTrophies, m_highestLeagueReachedIcon,
                          m_activeWins, m_passiveWins, m_favoriteHeroName, m_ownedHeroes, m_lineUpContainer, m_lineUpCell,
                          m_hideWhenLoading, m_loadingContainer, OpenGuildProfile),
                         (), ())
};

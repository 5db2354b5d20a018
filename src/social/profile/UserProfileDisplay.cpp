/*
 * Shows a player's profile, either as a popup of its own or embedded in the screen that provides
 * Root. ShowProfile creates the window, sends the request and writes the name already known, then
 * places the window and announces it. The reply arrives later, is stored in _userProfile and fills
 * the parts one after another. Those parts read _userProfile without checking it, so they may run
 * only after a successful reply. Opening and destruction are both published as a
 * ProfileDisplayEvent, the latter with a null display.
 */
#include "social/profile/UserProfileDisplay.h"

#include "army/UnitData.h"
#include "core/language/LanguageManager.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "net/RequestManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/content/LeagueContent.h"
#include "social/Guild.h"
#include "social/UserProfile.h"
#include "social/guild/GuildBannerDisplay.h"
#include "social/league/LeagueRank.h"
#include "start/AutoLogout.h"

using OptionalParts::Draw;
using OptionalParts::Show;
using OptionalParts::Write;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

namespace
{
// Hides the whole object that carries a part, whatever the part's type. An absent part is skipped.
template <class T>
void ShowObjectOf(const Ref<T>& p_part, bool p_visible)
{
    if (p_part)
        p_part->Owner().SetActive(p_visible);
}

// Needs both parts, and otherwise leaves the container as it is. A place of 0 or less means there
// is none and hides the container; a place of 3 shows it with the text for "3rd".
void ShowPlace(const Ref<SceneObject>& p_container, const Ref<Text>& p_label, int p_place)
{
    if (!p_container || !p_label)
        return;
    p_container->SetActive(p_place > 0);
    p_label->m_text = UserProfileDisplay::GetPosition(p_place);
}
} // namespace

// --- Opening and closing ---

UserProfileDisplay* UserProfileDisplay::ShowProfile(const std::string& p_userID, const std::string& p_userName, bool p_fullscreen,
                                                    std::string_view p_popup)
{
    // Only creates the window. Showing it waits until it is known whether the window stands alone
    // or goes into Root.
    SceneObject* const object = PopupSystem::CreatePopup(Assets::LoadTemplate(p_popup));
    if (!object)
        return nullptr;
    // The template must carry this component on its top object, since children are not searched.
    auto* const display = object->GetComponent<UserProfileDisplay>();
    display->UpdateWithUserID(p_userID);
    // Bridges the time until the reply, when ShowStatus replaces this name with the profile's own.
    display->UpdateWithUserName(p_userName);
    if (p_fullscreen || !Root)
        PopupSystem::ShowPopup(object, BlurMode::Normal, false, false);
    else
        display->Embed();
    NotificationSystem::Publish(ProfileDisplayEvent{*display});
    return display;
}

// Turns the popup into a part of the screen that owns Root. The new parent must be set before
// stretching, because the stretch refers to the parent's area. The close button goes, as the
// window is now part of that screen.
void UserProfileDisplay::Embed()
{
    DestroyNow(GetComponent<Canvas>()); // at once, so that this frame's layout already uses the screen's canvas
    Owner().SetParent(Root.Get(), false);
    Owner().SetLocalScale(glm::vec3(1)); // the canvas had scaled it to the screen's pixels
    GetComponent<RectTransform>()->Stretch();
    Show(m_closeButton, false);
}

// Reaches every open profile through the event, and closes those that have a Popup component.
void UserProfileDisplay::HandleEvent(const CloseProfileDisplayEvent&)
{
    if (auto* const popup = GetComponent<Popup>())
        popup->Close();
}

void UserProfileDisplay::OnDestroy()
{
    NotificationSystem::Publish(ProfileDisplayEvent());
}

// --- Loading ---

void UserProfileDisplay::UpdateWithUserName(const std::string& p_userName)
{
    Write(m_userName, p_userName);
}

// Requests the profile and switches to the loading view until the reply. After a failure, or a
// reply without a user, the loading view still ends, but the parts keep the content they had.
void UserProfileDisplay::UpdateWithUserID(const std::string& p_userID)
{
    m_userID = p_userID;
    RequestManager::BatchEvent("user_get", Value::Of({{"user_id", p_userID}}),
                               WhileThere(*this, AutoLogout::TellFailure(
                                                     [this](const Value& p_reply, bool p_success)
                                                     {
                                                         ShowLoading(false);
                                                         if (!p_success)
                                                             return;
                                                         _userProfile = p_reply["user"].As<UserProfile>();
                                                         if (!_userProfile)
                                                             return;
                                                         ShowStatus();
                                                         ShowWorldRanking();
                                                         ShowStatistics();
                                                         ShowLineUp();
                                                     })));
    RequestManager::BatchSend();
    ShowLoading(true);
}

// Swaps two sets of objects: the content in m_hideWhenLoading and the loading container are never
// switched on together.
void UserProfileDisplay::ShowLoading(bool p_isLoading)
{
    for (const Ref<SceneObject>& object : m_hideWhenLoading)
        Show(object, !p_isLoading);
    Show(m_loadingContainer, p_isLoading);
}

// --- The parts of a profile ---

void UserProfileDisplay::ShowStatus() const
{
    const UserProfile& profile = *_userProfile;
    Write(m_userName, profile.m_nick);
    // A player without a guild has no team, so name, rank and banner disappear instead of showing
    // the template's content.
    ShowObjectOf(m_guildName, profile.m_team.has_value());
    ShowObjectOf(m_guildRank, profile.m_team.has_value());
    ShowObjectOf(m_bannerDisplay, profile.m_team.has_value());
    if (profile.m_team)
    {
        Write(m_guildName, profile.m_team->m_name);
        Write(m_guildRank, Guild::GetPermissionRankLocalized(profile.m_team->m_rank));
        if (m_bannerDisplay)
        {
            m_bannerDisplay->SetBanner(profile.m_team->m_guildBanner);
            m_bannerDisplay->SetSymbol(profile.m_team->m_guildSymbol);
        }
    }
    Write(m_currentTrophies, Quorvel::Utils::GroupNumberSeparated(profile.m_trophies));
    // Without a league, the icon and the name keep what they had.
    if (profile.m_currentLeague)
    {
        Draw(m_leagueIcon, profile.m_currentLeague->IconBig());
        Write(m_leagueName, profile.m_currentLeague->NameLocalized());
    }
}

void UserProfileDisplay::ShowWorldRanking() const
{
    const UserProfile& profile = *_userProfile;
    Show(m_worldRankingContainer, profile.HasWorldRankingData());
    // The container is already hidden here, so its parts need no update.
    if (!profile.HasWorldRankingData())
        return;
    ShowPlace(m_bestWorldRankingContainer, m_bestWorldRanking, profile.m_bestWorldRankingRank);
    ShowPlace(m_previusWorldRankingContainer, m_previusWorldRanking, profile.m_previousWorldRankingRank);
    Write(m_imperialTrophies, Quorvel::Utils::GroupNumberSeparated(profile.m_imperialTrophies));
}

void UserProfileDisplay::ShowStatistics() const
{
    const UserProfile& profile = *_userProfile;
    // Raids and conquests count together: 12 raid wins and 5 conquest wins show as 17. The active
    // and passive sums are kept apart.
    Write(m_activeWins, Quorvel::Utils::GroupNumberSeparated(profile.m_pvpRaidActiveWins + profile.m_pvpConquestActiveWins));
    Write(m_passiveWins, Quorvel::Utils::GroupNumberSeparated(profile.m_pvpRaidPassiveWins + profile.m_pvpConquestPassiveWins));
    Write(m_highestTrophies, Quorvel::Utils::GroupNumberSeparated(profile.m_maxTrophies));
    Write(m_favoriteHeroName, profile.m_bestHero ? LanguageManager::GetStringForKey(profile.m_bestHero->m_nameKey) : "-");
    // Owned heroes out of all those the session lists, such as "7/20".
    Write(m_ownedHeroes, std::to_string(profile.m_ownedHeroes) + "/" + std::to_string(Session::OrderedHeroes().size()));
    // Any place in the world ranking outranks the best league, so the imperial icon takes
    // precedence. With neither, the icon is drawn from null.
    if (profile.m_bestWorldRankingRank > 0)
        Draw(m_highestLeagueReachedIcon, SpriteCollection::Get("icon.league.imperial"));
    else
        Draw(m_highestLeagueReachedIcon, profile.m_bestLeague ? profile.m_bestLeague->Icon() : nullptr);
}

// Adds one cell for each squad with a hero and skips squads without one. Existing cells are not
// removed, so the container is expected to be empty beforehand.
void UserProfileDisplay::ShowLineUp() const
{
    if (!m_lineUpContainer || !m_lineUpCell)
        return;
    for (const UserProfile::HeroUserProfile& squad : _userProfile->m_heroesLineUp)
        if (squad.m_hero)
        {
            const SceneObject& cell = Instantiate(*m_lineUpCell, m_lineUpContainer.Get());
            Draw(cell.GetComponentInChildren<Image>(true), squad.m_hero->m_icon);
            Write(cell.GetComponentInChildren<Text>(true),
                  IconQuads::QuadForTroop(squad.m_troop) + " " + std::to_string(squad.m_troopQuantity));
        }
}

// Passes on the rules of LeagueRank: 22 ends in 2 and is not a teen, so it takes the "nd" text,
// while 12 takes "th". A language text made for exactly that number goes first, and without any
// text the result is "22.".
std::string UserProfileDisplay::GetPosition(int p_position)
{
    return LeagueRank::Ordinal(p_position);
}

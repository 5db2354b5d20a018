/*
 * Draws one league tier, _leagueData, and compares it with a league, _currentLeague. OnEnable
 * takes both from the player's league, unless SetLeagueData has been called; from then on
 * _customLeague keeps the given values when the object is enabled again. Both ways end in
 * UpdateDisplay, which draws nothing while there is no tier.
 */
#include "social/league/LeagueDataDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"
#include "engine/content/Assets.h"
#include "engine/render/Material.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

void LeagueDataDisplay::OnEnable()
{
    if (!_customLeague)
        SetLeagueCurrent();
    UpdateDisplay();
}

void LeagueDataDisplay::Start()
{
    NotificationSystem::Subscribe(this);
}

// A null argument keeps the former value, so a caller can replace the tier alone.
void LeagueDataDisplay::SetLeagueData(const std::shared_ptr<LeagueReward>& p_leagueData, const std::shared_ptr<League>& p_league,
                                      bool p_doNotUseCurrentLeague)
{
    _customLeague = true;
    _doNotUseCurrentLeague = p_doNotUseCurrentLeague;
    if (p_leagueData)
        _leagueData = p_leagueData;
    if (p_league)
        _currentLeague = p_league;
    UpdateDisplay();
}

void LeagueDataDisplay::SetLeagueCurrent()
{
    _currentLeague = Session::LeagueCurrent();
    const std::shared_ptr<LeagueReward> first = LeagueContent::FirstLeague();
    // During the tutorial the display shows the first league, whatever the session holds, through
    // a League made for this purpose.
    if (!Session::UserCurrent()->IsTutorialDone() && first)
        _currentLeague = std::make_shared<League>(first->m_name, 0, "");
    // Without a league the tier stays as it was.
    if (_currentLeague)
        _leagueData = _currentLeague->Data();
}

void LeagueDataDisplay::UpdateDisplay()
{
    if (!_leagueData)
        return;
    Write(m_name, _leagueData->NameLocalized());
    if (m_name && m_colorName)
        m_name->m_color = _leagueData->Color();
    Draw(m_icon, _leagueData->Icon());
    Draw(m_iconBig, _leagueData->IconBig());
    Write(m_unlockLabel,
          _leagueData->m_stageUnlock.empty() ? "" : LanguageManager::GetStringForKey("unlock." + _leagueData->m_stageUnlock));
    ShowThreshold();
    ShowProgress();
    ShowNotRanked();
}

// Writes the points that belong to the tier. With a threshold of 100 and a next one of 200 the
// text is "100 - 199". If the next threshold is below 1 it is "100+", and without a next tier or a
// current league just "100". A negative threshold leaves the text empty.
void LeagueDataDisplay::ShowThreshold() const
{
    std::string range;
    if (_leagueData->m_threshold >= 0)
    {
        range = Quorvel::Utils::GroupNumberSeparated(_leagueData->m_threshold);
        if (const auto next = _currentLeague ? LeagueContent::Next(_leagueData) : nullptr)
            range += next->m_threshold < 1 ? "+" : " - " + Quorvel::Utils::GroupNumberSeparated(next->m_threshold - 1);
    }
    Write(m_threshold, range);
}

/// Shows whether _currentLeague has reached this tier.
void LeagueDataDisplay::ShowProgress()
{
    const std::shared_ptr<LeagueReward> known = _currentLeague ? _currentLeague->Data() : nullptr;
    // The tier is looked up again by name, so its threshold comes from the same content as the
    // others.
    const std::shared_ptr<LeagueReward> current = known ? LeagueContent::Reward(known->m_name) : nullptr;
    const bool isCurrent = current && current->m_name == _leagueData->m_name;
    // With thresholds of 0, 100 and 200 and a current league at 100, the first two tiers count as
    // attained and the third doesn't. Without a current league none does.
    const bool isAttained = current && current->m_threshold >= _leagueData->m_threshold;
    Show(m_backgroundCurrent, isCurrent);
    if (isCurrent && m_backgroundCurrent)
        Owner().SetLocalScale(glm::vec3(m_scale));

    for (const Ref<Image>& icon : {m_icon, m_iconBig})
        if (icon)
            icon->m_color = isAttained || !m_shadeOtherIcon ? Color() : Color(0.5f, 0.5f, 0.5f);
    if (m_banner)
        m_banner->m_material = Assets::Load<Material>(isAttained || !m_desaturateOtherBanners ? "UI_Saturate" : "UI_Desaturate_dark");
}

void LeagueDataDisplay::ShowNotRanked() const
{
    if (!m_notRankedText)
        return;
    // Asks the session, not _currentLeague: the notice is about the player, even when the display
    // was given another league. It appears only if there is a league in which the player has no
    // entry.
    const std::shared_ptr<League>& league = Session::LeagueCurrent();
    m_notRankedText->SetActive(!_doNotUseCurrentLeague && league && !league->UserEntry());
    if (auto* const text = m_notRankedText->GetComponentInChildren<Text>(true))
        text->m_text = IconQuads::WriteQuadsClass(LanguageManager::GetStringForKey("war.notranked.desc"));
}

// Lasts until the next UpdateDisplay, where ShowProgress sets the material again.
void LeagueDataDisplay::DesaturateBanner()
{
    if (m_banner)
        m_banner->m_material = Assets::Load<Material>("UI_Desaturate");
}

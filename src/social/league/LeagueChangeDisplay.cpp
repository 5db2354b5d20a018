/*
 * Shows one LeagueResult and sends its collect event when the popup closes. Before
 * SetLeagueResult, both drawing and closing do nothing with it. Validate merely asks for the popup
 * to be closed; the event is sent from OnPopupClose, so it doesn't depend on this button.
 */
#include "social/league/LeagueChangeDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "presentation/popup/PopupSystem.h"
#include "session/content/LeagueContent.h"
#include "social/LeagueResult.h"
#include "social/league/LeagueDataDisplay.h"
#include "social/league/LeagueResultDisplay.h"

void LeagueChangeDisplay::SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult)
{
    _leagueResult = p_leagueResult;
    UpdateDisplay();
}

void LeagueChangeDisplay::UpdateDisplay()
{
    if (!_leagueResult)
        return;
    const auto tier = LeagueContent::Reward(_leagueResult->m_newLeagueNameKey);
    // Promotion wins if both flags are set. With neither, the key is null and the text stays
    // empty.
    const char* const key = _leagueResult->m_promotion  ? "league.end.promotion"
                            : _leagueResult->m_demotion ? "league.end.demotion"
                                                        : nullptr;
    OptionalParts::Write(m_textLeagueChange,
                         key && tier ? Quorvel::LanguageManager::GetStringForKey(key, {{"[LEAGUE]", tier->NameLocalized()}}) : "");
    if (m_leagueDataDisplay)
    {
        // The null league leaves the one that the display already compares with.
        m_leagueDataDisplay->SetLeagueData(tier, nullptr, false);
        // Must come after SetLeagueData, whose update chooses the banner's material anew.
        if (_leagueResult->m_demotion)
            m_leagueDataDisplay->DesaturateBanner();
    }
    if (m_leagueResultDisplay)
        m_leagueResultDisplay->SetLeagueResult(_leagueResult);
}

void LeagueChangeDisplay::Validate()
{
    PopupSystem::ClosePopup(Owner());
}

void LeagueChangeDisplay::OnPopupClose()
{
    if (_leagueResult)
        _leagueResult->SendCollectEventFrom(Owner().Position());
}

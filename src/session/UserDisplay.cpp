/*
 * Fills the labels and gauges from the current user, the current league and the capacity for each
 * currency. UpdateDisplay refreshes everything, while narrower events go straight to
 * UpdateCurrency, UpdateLeague or ShowParts. Each of these asks the session again, because the
 * current user can be replaced and a kept link would go stale.
 */
#include "session/UserDisplay.h"

#include "base/collect/FreemiumCollect.h"
#include "core/util/Utils.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/guild/GuildDisplay.h"
#include "social/league/LeaguePreviousRankingDisplay.h"

namespace
{
void Show(const Ref<Text>& p_label, int p_value)
{
    if (p_label)
        p_label->m_text = Quorvel::Utils::GroupNumberSeparated(p_value);
}

void Show(Slider& p_gauge, int p_from, int p_to, int p_value)
{
    p_gauge.m_minValue = static_cast<float>(p_from);
    p_gauge.m_maxValue = static_cast<float>(p_to);
    p_gauge.m_value = static_cast<float>(p_value);
}
} // namespace

void UserDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void UserDisplay::UpdateDisplay()
{
    const std::shared_ptr<User>& user = Session::UserCurrent();
    if (m_userName)
        m_userName->m_text = user->NickName();
    // The guild may be null here; ShowParts then hides the whole guild display.
    if (m_guildDisplay)
        m_guildDisplay->UpdateWithGuild(user->Guild());
    ShowParts();
    UpdateLeague();
    for (const CurrencyType currency : {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3, CurrencyType::Premium})
        UpdateCurrency(currency);
}

void UserDisplay::UpdateCurrency(CurrencyType p_currency)
{
    // The currency's numeric value indexes both arrays, so their order must follow CurrencyType.
    const Ref<Text>* const labels[] = {&m_freemium, &m_freemium2, &m_freemium3, &m_premium};
    const Ref<Slider>* const gauges[] = {&m_freemiumSlider, &m_freemium2Slider, &m_freemium3Slider};
    const auto index = static_cast<std::size_t>(p_currency);
    const int value = FreemiumCollect::ShownBalance(p_currency);
    Show(*labels[index], value);
    // Premium has a label but no gauge: its index 3 lies past the three gauges, so the bounds
    // check must come before the access.
    if (index < std::size(gauges) && *gauges[index])
        ShowGauge(**gauges[index], p_currency, value);
}

void UserDisplay::ShowGauge(Slider& p_gauge, CurrencyType p_currency, int p_value)
{
    const int most = BankAccount::GetMax(p_currency);
    Show(p_gauge, 0, most, p_value);
    // A capacity of 0 hides the gauge, since there is no range to show.
    p_gauge.Owner().SetActive(most > 0);
    // A UIManager on the gauge gets the same condition as a function. It asks for the capacity
    // again at each call, so it doesn't keep the value of this update.
    if (UIManager* const manager = p_gauge.GetComponent<UIManager>())
        manager->m_checkAppearanceMethod = [p_currency] { return BankAccount::GetMax(p_currency) > 0; };
}

void UserDisplay::UpdateLeague()
{
    const int trophies = Session::UserCurrent()->Trophies();
    Show(m_trophies, trophies);
    if (!m_trophiesSlider)
        return;
    // This empty gauge remains when there is no current league, no data for it or no next league.
    Show(*m_trophiesSlider, 0, 1, 0);
    const std::shared_ptr<LeagueReward> tier = Session::LeagueCurrent() ? Session::LeagueCurrent()->Data() : nullptr;
    const std::shared_ptr<LeagueReward> next = tier ? LeagueContent::Next(tier) : nullptr;
    // With thresholds 400 and 800 the gauge runs from 400 to 799: it is empty at 400 trophies and
    // full at 799, one short of the next league.
    if (next)
        Show(*m_trophiesSlider, tier->m_threshold, next->m_threshold - 1, trophies);
}

/// Shows m_trophiesContainer only over the current world ranking. Hides the guild over the table of a finished season.
void UserDisplay::ShowParts() const
{
    using State = LeaguePreviousRankingDisplay::DisplayState;
    const SceneObject* const popup = PopupSystem::CurrentPopup();
    // Null for a popup of another kind as well as for no popup. The trophies' container is then
    // hidden, and the guild shows if the player has one.
    const auto* const lastSeason = popup ? popup->GetComponent<LeaguePreviousRankingDisplay>() : nullptr;
    if (m_trophiesContainer)
        m_trophiesContainer->SetActive(lastSeason && lastSeason->m_displayed == State::None);
    if (m_guildDisplay)
        m_guildDisplay->Owner().SetActive(Session::UserCurrent()->Guild() && !(lastSeason && lastSeason->m_displayed != State::None));
}

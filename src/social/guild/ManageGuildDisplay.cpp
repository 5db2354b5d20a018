/*
 * Fills a form with the guild's settings, keeps a snapshot of them in _before and sends only what
 * differs from it. Each edit of the form leads to CheckModification, which shows or hides the
 * button for saving. Edit settles the payment first; its callback then builds the request from the
 * values in the form at that moment.
 */
#include "social/guild/ManageGuildDisplay.h"

#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/Guild.h"
#include "social/guild/GuildConfigDisplay.h"
#include "social/guild/GuildPayment.h"

void ManageGuildDisplay::Start()
{
    _editGuildPrice = ContentRevisionSystem::m_guildData.GuildEditionPrice();
    if (m_priceContainer)
    {
        m_priceContainer->UpdateWithFirst(_editGuildPrice);
        m_priceContainer->Owner().SetActive(_editGuildPrice.HasValue());
    }
    if (Session::UserCurrent()->CanAccessGuildSettings())
        ShowSettings();
    // Must follow ShowSettings, or the guild's own values would count as changes. The callbacks
    // come after it, so that filling the form doesn't trigger a comparison with an empty snapshot.
    _before = Settings();
    // Capturing this is safe: both components are on the same page.
    m_configDisplay->OnConditionEdit = m_configDisplay->OnMessageEdit = m_configDisplay->OnBannerEdit = [this] { CheckModification(); };
    CheckModification();
}

void ManageGuildDisplay::ShowSettings()
{
    const Guild& guild = *Session::UserCurrent()->Guild();
    m_configDisplay->SetBannerID(guild.Banner());
    m_configDisplay->SetSymbolID(guild.Symbol());
    // An empty message isn't written, so the field keeps what it already holds.
    if (!guild.Message().empty())
        m_configDisplay->SetMessage(guild.Message());
    m_configDisplay->SetLeagueFilterNameKey(guild.FilterLeagueNameKey());
}

Value ManageGuildDisplay::Settings() const
{
    return Value::Of({{"message", m_configDisplay->Message()},
                      {"banner", m_configDisplay->BannerID()},
                      {"symbol", m_configDisplay->SymbolID()},
                      {"filter_league_name_key", m_configDisplay->LeagueFilterNameKey()}});
}

Value ManageGuildDisplay::Changes() const
{
    Value changes = Value::NewDictionary();
    for (const auto& [key, value] : Settings().Members())
        if (value != _before[key])
            changes.Set(key, value);
    return changes;
}

void ManageGuildDisplay::CheckModification()
{
    OptionalParts::Show(m_buttonEditAvailable, Session::UserCurrent()->Guild() && CanSave());
}

bool ManageGuildDisplay::CanSave() const
{
    const Value changes = Changes();
    // Judged by the snapshot, not by the field. If the guild had the message "Hi" and only the
    // banner was changed, the result is false; if it had none, the same change is enough. Once
    // saving is allowed, a changed banner is sent in either case.
    const bool hasMessage = !_before["message"].AsText().empty();
    return changes.Has("message") || changes.Has("filter_league_name_key") || (!hasMessage && changes.Size() > 0);
}

void ManageGuildDisplay::Edit()
{
    GuildPayment::Pay(*this, _editGuildPrice, [this](bool p_completeWithPremium) { Send(p_completeWithPremium); });
}

void ManageGuildDisplay::Send(bool p_completeWithPremium)
{
    // The player may have lost the guild while the payment was being settled.
    if (!Session::UserCurrent()->Guild())
        return;
    Value data = Changes();
    if (p_completeWithPremium)
        data.Set("complete_with_premium", true);
    GuildPayment::Send(*this, _editGuildPrice, "team_edit", data, [this] { ShowLoading(false); });
    // Hides the edit button until the answer, so that the same change can't be sent and paid for
    // twice.
    ShowLoading(true);
}

void ManageGuildDisplay::ShowLoading(bool p_isLoading)
{
    OptionalParts::Show(m_buttonEdit, !p_isLoading);
    OptionalParts::Show(m_loadingContainer, p_isLoading);
}

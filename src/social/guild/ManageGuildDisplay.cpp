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
    // Capturing this is safe: both components are on the same page.
    m_configDisplay->OnConditionEdit = m_configDisplay->OnMessageEdit = m_configDisplay->OnBannerEdit = [this] { CheckModification(); };
    CheckModification();
}

void ManageGuildDisplay::ShowSettings()
{
    const Guild& guild = *Session::UserCurrent()->Guild();
    m_configDisplay->SetBannerID(guild.Banner());
    m_configDisplay->SetSymbolID(guild.Symbol());
    if (!guild.Message().empty())
        m_configDisplay->SetMessage(guild.Message());
    m_configDisplay->SetLeagueFilterNameKey(guild.FilterLeagueNameKey());
}

void ManageGuildDisplay::CheckModification()
{
    const std::shared_ptr<Guild>& guild = Session::UserCurrent()->Guild();
    OptionalParts::Show(m_buttonEditAvailable, guild && CanSave(*guild));
}

bool ManageGuildDisplay::CanSave(const Guild& p_guild) const
{
    const GuildConfigDisplay& form = *m_configDisplay;
    const bool hasNewArms = form.BannerID() != p_guild.Banner() || form.SymbolID() != p_guild.Symbol();
    return form.Message() != p_guild.Message() || form.LeagueFilterNameKey() != p_guild.FilterLeagueNameKey() ||
           (hasNewArms && p_guild.Message().empty());
}

void ManageGuildDisplay::Edit()
{
    GuildPayment::Pay(*this, _editGuildPrice, [this](bool p_completeWithPremium) { Send(p_completeWithPremium); });
}

void ManageGuildDisplay::Send(bool p_completeWithPremium)
{
    const std::shared_ptr<Guild> guild = Session::UserCurrent()->Guild();
    if (!guild)
        return;
    const GuildConfigDisplay& form = *m_configDisplay;
    Value data = Value::NewDictionary();
    const auto addChange = [&](const char* p_key, const Value& p_now, const Value& p_before)
    {
        if (p_now != p_before)
            data.Set(p_key, p_now);
    };
    if (p_completeWithPremium)
        data.Set("complete_with_premium", true);
    addChange("message", form.Message(), guild->Message());
    addChange("banner", form.BannerID(), guild->Banner());
    addChange("symbol", form.SymbolID(), guild->Symbol());
    addChange("filter_league_name_key", form.LeagueFilterNameKey(), guild->FilterLeagueNameKey());
    GuildPayment::Send(*this, _editGuildPrice, "team_edit", data, [this] { ShowLoading(false); });
    ShowLoading(true);
}

void ManageGuildDisplay::ShowLoading(bool p_isLoading)
{
    OptionalParts::Show(m_buttonEdit, !p_isLoading);
    OptionalParts::Show(m_loadingContainer, p_isLoading);
}

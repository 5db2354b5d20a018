/*
 * Turns the form of GuildConfigDisplay into a paid "team_create" request. Start reads the price
 * and ties the form's name check to the button that creates the guild. Create passes the price to
 * GuildPayment::Pay, whose callback leads to Send, and Send gathers the form's values. The loading
 * sign stands in for the button until GuildPayment calls back.
 */
#include "social/guild/CreateGuildDisplay.h"

#include "core/widget/OptionalParts.h"
#include "economy/PriceContainer.h"
#include "session/Tutorial.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/guild/GuildConfigDisplay.h"
#include "social/guild/GuildLanguage.h"
#include "social/guild/GuildPayment.h"

void CreateGuildDisplay::Start()
{
    _createGuildPrice = ContentRevisionSystem::m_guildData.GuildCreationPrice();
    if (m_priceContainer)
    {
        m_priceContainer->UpdateWithFirst(_createGuildPrice);
        m_priceContainer->Owner().SetActive(_createGuildPrice.HasValue());
    }
    m_configDisplay->OnNameEdit = [this](bool p_isValid) { GuildNameEdit(p_isValid); }; // safe to capture this: both are on the same page
    // Repeats the check, because the form's own Start may have run before the callback was set.
    m_configDisplay->GuildNameEdit();
}

void CreateGuildDisplay::GuildNameEdit(bool p_validName)
{
    // A name that becomes invalid again uncovers the button that only shows the error.
    OptionalParts::Show(m_buttonCreateAvailable, p_validName);
}

void CreateGuildDisplay::CreateError()
{
    Tutorial::DisplayError("faction.create.noname", true);
}

void CreateGuildDisplay::Create()
{
    GuildPayment::Pay(*this, _createGuildPrice, [this](bool p_completeWithPremium) { Send(p_completeWithPremium); });
}

void CreateGuildDisplay::Send(bool p_completeWithPremium)
{
    const GuildConfigDisplay& form = *m_configDisplay;
    Value data = Value::NewDictionary();
    if (p_completeWithPremium)
        data.Set("complete_with_premium", true);
    data.Set("name", form.Name());
    // An empty message is left out of the request, and so is an empty league below.
    if (const std::string message = form.Message(); !message.empty())
        data.Set("message", message);
    data.Set("symbol", form.SymbolID());
    data.Set("banner", form.BannerID());
    if (const std::string league = form.LeagueFilterNameKey(); !league.empty())
        data.Set("filter_league_name_key", league);
    data.Set("language", GuildLanguage());
    GuildPayment::Send(*this, _createGuildPrice, "team_create", data, [this] { ShowLoading(false); });
    ShowLoading(true);
}

void CreateGuildDisplay::ShowLoading(bool p_isLoading)
{
    OptionalParts::Show(m_buttonCreate, !p_isLoading);
    OptionalParts::Show(m_loadingContainer, p_isLoading);
}

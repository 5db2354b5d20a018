/*
 * Keeps two lists, suggestions and search results, and shows one of them at a time under m_root.
 * Start requests the suggestions; Search sends a name, and EndSearch shows what was found. The
 * flag _searching decides between them: while it is set, another search is refused and suggestions
 * that arrive are stored but not drawn.
 */
#include "social/guild/SearchGuildDisplay.h"

#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/PlainText.h"
#include "engine/ui/widget/InputField.h"
#include "net/RequestManager.h"
#include "social/Guild.h"
#include "social/GuildEvents.h"
#include "social/guild/GuildLanguage.h"
#include "start/AutoLogout.h"

using OptionalParts::Show;
using OptionalParts::Write;
using Quorvel::LanguageManager;
using Quorvel::RequestManager;

void SearchGuildDisplay::GetSuggestions()
{
    RequestManager::BatchEvent("team_suggest", Value::Of({{"language", GuildLanguage()}}),
                               WhileThere(*this, AutoLogout::TellFailure(
                                                     [this](const Value& p_reply, bool p_success)
                                                     {
                                                         // Stored even during a search, because an empty name
                                                         // or a failed search shows them later.
                                                         ParseGuilds(p_reply, p_success, _suggestedResults);
                                                         // The search has its own loading sign, and EndSearch
                                                         // will draw the list.
                                                         if (_searching)
                                                             return;
                                                         Show(m_root, true);
                                                         Show(m_loadingContainerSuggest, false);
                                                         ShowSuggestions();
                                                     })));
    RequestManager::BatchSend();
    Show(m_root, false);
    Show(m_loadingContainerSuggest, true);
}

void SearchGuildDisplay::ParseGuilds(const Value& p_reply, bool p_success, Guilds& p_guilds)
{
    if (p_success && p_reply["teams"].IsList())
        p_guilds = ReadGuilds(p_reply);
}

void SearchGuildDisplay::ShowSuggestions()
{
    Write(m_noResultText, "");
    // Without suggestions there is no heading either.
    Write(m_descriptionText, _suggestedResults.empty() ? "" : LanguageManager::GetStringForKey("faction.find.suggested"));
    ShowGuildList(_suggestedResults);
}

void SearchGuildDisplay::Search()
{
    if (_searching)
        return;
    Write(m_noResultText, "");
    const std::string name = m_searchInputField ? PlainText(m_searchInputField->m_text) : "";
    // Nothing is sent for an empty name.
    if (name.empty())
        return ShowSuggestions();
    // WhileThere guards only EndSearch here, so TellFailure still does its part after the page has
    // gone. In GetSuggestions it guards both.
    RequestManager::BatchEvent("team_search", Value::Of({{"name", name}}),
                               AutoLogout::TellFailure(WhileThere(*this, &SearchGuildDisplay::EndSearch)));
    RequestManager::BatchSend();
    ShowSearching(true);
}

void SearchGuildDisplay::EndSearch(const Value& p_reply, bool p_success)
{
    ParseGuilds(p_reply, p_success, _searchResults);
    // The event carries true when the list is empty, which includes a failed search with no
    // earlier results.
    NotificationSystem::Publish(ClanSearchEvent{_searchResults.empty()});
    ShowSearching(false);
    // A failure leaves _searchResults as they were. If an earlier search found guilds, those are
    // shown again below; otherwise the suggestions return.
    if (!p_success && _searchResults.empty())
        return ShowSuggestions(); // nobody knows whether there is such a guild
    Write(m_descriptionText, LanguageManager::GetStringForKey("faction.find.search.result"));
    ShowGuildList(_searchResults);
    Write(m_noResultText, _searchResults.empty() ? LanguageManager::GetStringForKey("faction.find.search.none") : "");
}

void SearchGuildDisplay::ShowSearching(bool p_isSearching)
{
    _searching = p_isSearching;
    Show(m_searchButton, !p_isSearching);
    Show(m_loadingContainerSearch, p_isSearching);
    Show(m_root, !p_isSearching);
    // Hidden at the start and at the end of a search: from then on the search's own sign is the
    // one in use, and a late answer with suggestions may leave this one untouched.
    Show(m_loadingContainerSuggest, false);
}

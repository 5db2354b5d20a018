#pragma once
// The page for finding a guild: first the server's suggestions, then the results of a search by name.
#include "social/guild/GuildListDisplay.h"

class InputField;
class Text;

class SearchGuildDisplay : public GuildListDisplay
{
public:
    Ref<InputField> m_searchInputField;
    Ref<Text> m_descriptionText; ///< heading of the list: suggestions or results
    Ref<SceneObject> m_loadingContainerSuggest, m_loadingContainerSearch;
    Ref<SceneObject> m_searchButton;
    Ref<Text> m_noResultText;

    void Start() override { GetSuggestions(); }

    void GetSuggestions();
    /// Bound to the button. Shows the suggestions again when the name is empty.
    void Search();

private:
    void EndSearch(const Value& p_reply, bool p_success);
    void ShowSearching(bool p_isSearching);
    void ShowSuggestions();
    /// Leaves p_guilds unchanged after a failure or a reply without a list.
    static void ParseGuilds(const Value& p_reply, bool p_success, Guilds& p_guilds);

    bool _searching = false;
    Guilds _searchResults, _suggestedResults;

    BOOST_DESCRIBE_CLASS(SearchGuildDisplay, (GuildListDisplay),
                         (m_searchInputField, m_descriptionText, m_loadingContainerSuggest, m_loadingContainerSearch, m_searchButton,
                          m_noResultText, Search),
                         (), ())
};

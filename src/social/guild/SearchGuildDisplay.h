#pragma once
// Guilds for the player to join: at first those that the server suggests, then those that he searches by name.
#include "social/guild/GuildListDisplay.h"

class InputField;
class Text;

class SearchGuildDisplay : public GuildListDisplay
{
public:
    Ref<InputField> m_searchInputField;
    Ref<Text> m_descriptionText; ///< what the list shows
    Ref<SceneObject> m_loadingContainerSuggest, m_loadingContainerSearch;
    Ref<SceneObject> m_searchButton;
    Ref<Text> m_noResultText;

    void Start() override { GetSuggestions(); }

    void GetSuggestions();
    /// Bound to the button. Without a name the suggestions come back.
    void Search();

private:
    void EndSearch(const Value& p_reply, bool p_success);
    void ShowSearching(bool p_isSearching);
    void ShowSuggestions();
    /// After a failure the list keeps what it had.
    static void ParseGuilds(const Value& p_reply, bool p_success, Guilds& p_guilds);

    bool _searching = false;
    Guilds _searchResults, _suggestedResults;

    BOOST_DESCRIBE_CLASS(SearchGuildDisplay, (GuildListDisplay),
                         (m_searchInputField, m_descriptionText, m_loadingContainerSuggest, m_loadingContainerSearch, m_searchButton,
                          m_noResultText, Search),
                         (), ())
};

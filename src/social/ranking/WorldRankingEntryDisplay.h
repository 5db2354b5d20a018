#pragma once
// A row of the world ranking. The table reuses it for different players.
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "social/ranking/WorldRankingEntry.h"

#include <optional>

class Image;
class Text;

class WorldRankingEntryDisplay : public Component
{
public:
    // All may be absent.
    Ref<Image> m_background;
    Color m_colorUser, m_colorOther;
    Color m_colorOther2; ///< for other players on every second row
    Ref<Text> m_rank, m_name, m_score, m_production;
    Ref<SceneObject> m_productionRoot; ///< hidden when the row has an entry
    Ref<SceneObject> m_profileButton;  ///< hidden on the player's own row

    void SetWorldRanking(const std::optional<WorldRankingEntry>& p_entry, bool p_isOdd, bool p_previousRanking);
    /// Bound to a button.
    void OnShowProfileClick();

private:
    void UpdateDisplay();

    std::optional<WorldRankingEntry> _entry;
    bool _isOdd = false;
    bool _isUser = false;

    BOOST_DESCRIBE_CLASS(WorldRankingEntryDisplay, (Component),
                         (m_background, m_colorUser, m_colorOther, m_colorOther2, m_rank, m_name, m_score, m_production, m_productionRoot,
                          m_profileButton, OnShowProfileClick),
                         (), ())
};

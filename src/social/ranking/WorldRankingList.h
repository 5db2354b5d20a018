#pragma once
// The world's best players by trophies, for this season or a finished one.
#include "core/event/NotificationSystem.h"
#include "core/list/TableManager.h"
#include "economy/Price.h"
#include "social/League.h"
#include "social/ranking/WorldRankingEntry.h"

class LeaguePreviousRankingDisplay;
class Text;

class WorldRankingList : public Component,
                         public Table::ITableDataSource,
                         public Hears<WorldRankingList, LeagueUpdateEvent>
{
public:
    // All may be absent.
    Ref<Table::TableManager> m_table;
    std::shared_ptr<SceneObject> m_cell; ///< template with a WorldRankingEntryDisplay
    Ref<Text> m_endCountdown;
    Ref<SceneObject> m_topContainer; ///< the best three of the last season and the rewards, above this season's table
    Ref<Text> m_title, m_subtitle;
    Ref<SceneObject> m_previousRankingButton;
    std::vector<Ref<Text>> m_previousTopPlayers, m_topRewards;
    Ref<LeaguePreviousRankingDisplay> m_previousRankingDisplay;
    bool m_autoReload = true; ///< loads this season's ranking whenever the list is shown

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const LeagueUpdateEvent&);

    void RefreshWorldRanking();
    void UpdatePreviousRanking(const std::string& p_worldRankingId);
    /// Bound to a button.
    void OnPreviousRankingClick();

    void UpdateCell(Table::TableManager& p_table, Table::IndexPath p_indexPath, Table::TableCell& p_cell) override;
    const RectTransform& CellPrefabInSection(Table::TableManager& p_table, int p_section) override;
    int CellCountInSection(Table::TableManager&, int) override { return static_cast<int>(_rankingEntries.size()); }
    int SectionCount(Table::TableManager&) override { return 1; }

private:
    void Load(const char* p_request, const Value& p_body);
    void UpdateTitles() const;
    void UpdateRanking(const Value& p_data, bool p_success);
    void ShowPodium(const Value& p_ranking) const;
    void EmbedProfiles(bool p_embed) const;

    bool _previousRanking = false; ///< a finished season is shown
    std::int64_t _endAt = 0;
    std::string _previousWorldRankingId;
    std::vector<WorldRankingEntry> _rankingEntries;

    BOOST_DESCRIBE_CLASS(WorldRankingList, (Component),
                         (m_table, m_cell, m_endCountdown, m_topContainer, m_title, m_subtitle, m_previousRankingButton,
                          m_previousTopPlayers, m_topRewards, m_previousRankingDisplay, m_autoReload, OnPreviousRankingClick),
                         (), ())
};

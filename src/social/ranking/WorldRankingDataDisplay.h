#pragma once
// The badge with the player's rank in the last season of the world ranking.
#include "engine/object/Component.h"

#include <memory>

class Image;
class Text;
class WorldRankingResult;

class WorldRankingDataDisplay : public Component
{
public:
    // Both may be absent.
    Ref<Text> m_rank;
    Ref<Image> m_iconBig;

    /// Shows the session's result, unless it shows one already.
    void OnEnable() override;
    void SetWorldRankingResult(const std::shared_ptr<WorldRankingResult>& p_result);

private:
    void UpdateDisplay() const;

    std::shared_ptr<WorldRankingResult> _result;

    BOOST_DESCRIBE_CLASS(WorldRankingDataDisplay, (Component), (m_rank, m_iconBig), (), ())
};

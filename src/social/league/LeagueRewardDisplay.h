#pragma once
// The reward for a rank: as plates, and as one line with the currencies' icons.
#include "economy/Price.h"
#include "engine/object/Component.h"

#include <memory>

class Image;
class LeagueReward;
class MultiResourcesDisplay;
class Text;

class LeagueRewardDisplay : public Component
{
public:
    // All may be absent.
    Ref<SceneObject> m_iconRoot;
    Ref<Image> m_icon; ///< icon of the tier
    Ref<MultiResourcesDisplay> m_resourcesDisplay;
    Ref<Text> m_resourcesInLine;
    std::string m_emptyRewardText;

    void SetReward(const std::shared_ptr<LeagueReward>& p_tier, const Price& p_reward);
    void SetReward(const Price& p_reward);

private:
    BOOST_DESCRIBE_CLASS(LeagueRewardDisplay, (Component), (m_iconRoot, m_icon, m_resourcesDisplay, m_resourcesInLine, m_emptyRewardText),
                         (), ())
};

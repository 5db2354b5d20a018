#pragma once
// A hero's power, as cards and the loading screen show it.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sprite;

struct PowerInfo
{
    std::shared_ptr<Sprite> m_icon;
    std::string m_nameKey; ///< this and the next three are localisation keys
    std::string m_descriptionBattleKey;
    std::string m_descriptionPlanKey;
    std::string m_loadingBattleKey;
    std::string m_videoUrl;
    std::string m_youtubeUrl;

    BOOST_DESCRIBE_CLASS(PowerInfo, (),
                         (m_icon, m_nameKey, m_descriptionBattleKey, m_descriptionPlanKey, m_loadingBattleKey, m_videoUrl, m_youtubeUrl),
                         (), ())
};

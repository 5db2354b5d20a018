#pragma once
// Shows a feature that a promotion has unlocked.
#include "engine/object/Component.h"

class Image;
class Text;

class FeatureUnlockedDisplay : public Component
{
public:
    // All may be absent.
    Ref<Text> m_title, m_text;
    Ref<Image> m_icon;

    /// p_feature: key of the feature, such as "team".
    void SetFeatureUnlocked(const std::string& p_feature);

private:
    BOOST_DESCRIBE_CLASS(FeatureUnlockedDisplay, (Component), (m_title, m_text, m_icon), (), ())
};

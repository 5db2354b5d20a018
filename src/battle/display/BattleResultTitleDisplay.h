#pragma once
// The title in the banner of the result screen, such as "Perfect victory!".
#include "engine/object/Component.h"

class BattleResult;
class Text;

class BattleResultTitleDisplay : public Component
{
public:
    Ref<Text> m_title;

    void SetBattleResult(const BattleResult& p_result);

private:
    BOOST_DESCRIBE_CLASS(BattleResultTitleDisplay, (Component), (m_title), (), ())
};

#pragma once
// A debug window (F1) with the screens that sequences report to the analytics. Empty while TrackingAnalytics::Debug() is off.
#include "engine/object/Component.h"

#include <string>

class LogDisplay : public Component
{
public:
    void Start() override;

    static void Log(const std::string& p_text);
    static const std::string& Text() { return _text; }

private:
    static void Draw();

    static inline std::string _text; ///< all entries of this run

    BOOST_DESCRIBE_CLASS(LogDisplay, (Component), (), (), ())
};

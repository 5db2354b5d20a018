#pragma once
// Stopwatches by name. Ending one writes all of them, in milliseconds, into the file log-<day of the year>.txt of the data folder.
#include "engine/object/Component.h"

#include <optional>
#include <string>
#include <vector>

class LogTime : public Component
{
public:
    void Awake() override { _instance = this; }

    /// Starts a measurement, even if one of this name is running. Does nothing without a LogTime in the scene.
    static void StartLog(const std::string& p_key);
    /// Ends the measurement of this name that was started last.
    static void StopLog(const std::string& p_key);

private:
    struct LogTimeData
    {
        std::string m_key;
        double m_start = 0;
        std::optional<double> m_end;
    };
    void Save() const;

    static inline Ref<LogTime> _instance;
    std::vector<LogTimeData> _logs; ///< in the order in which they were started

    BOOST_DESCRIBE_CLASS(LogTime, (Component), (), (), ())
};

#pragma once
// For authors who want to see what their sequence does: lines in the game's log, and a pause.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class DiagnosticMethods
{
public:
    /// Pauses the game, but only while the debug windows are open, which can resume it.
    static void Break();
    static void Log(const std::string& p_log);
    /// Logs the decimal under the key, -1 without this key. p_permanentContext overrides p_sharedContext. p_dynamicKey is ignored.
    static void LogValue(Sequence& p_sequence, const std::string& p_sharedContext, bool p_permanentContext, const std::string& p_key,
                         bool p_dynamicKey, const std::string& p_log);
    static void LogContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_log);

private:
    BOOST_DESCRIBE_CLASS(DiagnosticMethods, (), (Break, Log, LogValue, LogContext), (), ())
};

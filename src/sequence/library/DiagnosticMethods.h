#pragma once
// For authors who want to see what their sequence does: lines in the game's log.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class DiagnosticMethods
{
public:
    /// Stops the game while the windows for developers are open; they let it go on.
    static void Break();
    static void Log(const std::string& p_log);
    /// The decimal under the key, -1 when there is none, from the shared context if one is named. The dynamic key means nothing.
    static void LogValue(Sequence& p_sequence, const std::string& p_sharedContext, bool p_permanentContext, const std::string& p_key,
                         bool p_dynamicKey, const std::string& p_log);
    static void LogContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_log);

private:
    BOOST_DESCRIBE_CLASS(DiagnosticMethods, (), (Break, Log, LogValue, LogContext), (), ())
};

/*
 * Writes values and whole contexts of a running sequence to the log, and can halt the world. The
 * functions only read the sequence, so they can be added to a step list without changing its
 * variables.
 */
#include "sequence/library/DiagnosticMethods.h"

#include "core/util/Utils.h"
#include "engine/debug/DebugWindows.h"
#include "engine/object/World.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

void DiagnosticMethods::Break()
{
    if (DebugWindows::IsOpen())
        World::Current().Pause(true);
}

void DiagnosticMethods::Log(const std::string& p_log)
{
    // The qualified name is needed: a plain Log would call this function again without end.
    Quorvel::Utils::Log(p_log);
}

void DiagnosticMethods::LogValue(Sequence& p_sequence, const std::string& p_sharedContext, bool p_permanentContext,
                                 const std::string& p_key, bool, const std::string& p_log)
{
    const Dictionary& context = p_permanentContext ? *p_sequence.m_contextPermanent : Script::Context(p_sequence, p_sharedContext);
    // A logged -1 can therefore also be a stored -1.
    const float value = context.Has(p_key) ? Script::Decimal(context, p_key) : -1;
    Quorvel::Utils::Log(p_log + Value(value).ToText());
}

void DiagnosticMethods::LogContext(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_log)
{
    std::string dump;
    // The dump function takes a shared pointer while Script::Context yields a reference, so a
    // temporary copy of the dictionary is made for it.
    Quorvel::Utils::DisplayDictionaryString(dump, std::make_shared<Dictionary>(Script::Context(p_sequence, p_sharedContext)));
    Quorvel::Utils::Log(p_log + " context = " + dump);
}

/*
 * Draws the state of the running sequences with ImGui, afresh in each call. Draw walks the agents,
 * filters them by owner and sequence names, and opens a tree from agent to sequence to the traces
 * of its last steps. Contexts on every level go through DrawContext, which turns values into short
 * texts with Describe. The shared contexts and the catalogue of callable functions follow below
 * the agents.
 */
#include "sequence/engine/SequenceWindow.h"

#include "engine/object/Type.h"
#include "sequence/engine/ActionData.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/SequenceSystemSetting.h"
#include "sequence/engine/SharedContext.h"

#include <fmt/format.h>
#include <imgui.h>

namespace
{
// Shortens a value to one line. A list shows its size and first element, so three numbers starting
// with 5 give "3 elements, first 5"; nested lists recurse through their first elements.
std::string Describe(const Value& p_value)
{
    if (p_value.IsList())
        return fmt::format("{} elements{}", p_value.Size(), p_value.Size() ? ", first " + Describe(p_value[0]) : "");
    if (p_value.GetKind() == Value::Kind::Object)
        return Script::NameOf(p_value.As<Object>().get());
    return p_value.IsNone() ? "nothing" : p_value.ToText();
}

void DrawContext(const char* p_name, const Dictionary& p_context)
{
    // An empty context gets no node at all. TreePop may run only after a node that was opened,
    // hence the early return.
    if (p_context.Empty() || !ImGui::TreeNodeEx(p_name, ImGuiTreeNodeFlags_DefaultOpen))
        return;
    // Texts from the context are passed as arguments and not as the format, so a percent sign in
    // them stays plain text.
    for (const auto& [key, value] : p_context)
        ImGui::TextWrapped("%s = %s", key.c_str(), Describe(value).c_str());
    ImGui::TreePop();
}

/// The step's call or conditions as their author wrote them; empty for effects.
std::string CallsOf(const SequenceStep& p_step)
{
    // typeid of the reference gives the step's actual class, whose described fields are then
    // searched by name. The first of the two names that exists wins.
    const Type* const type = Type::Find(typeid(p_step));
    for (const char* const name : {"m_function", "m_conditions"})
        if (const Field* const field = type ? type->FindField(name) : nullptr)
            return " " + field->Get(p_step).ToText();
    return {};
}

void DrawSequence(const Sequence& p_sequence)
{
    // The address serves as the node's id, so two sequences of the same name open and close
    // separately.
    if (!ImGui::TreeNodeEx(&p_sequence, 0, "%s", p_sequence.m_name.c_str()))
        return;
    DrawContext("Context", *p_sequence.m_context);
    DrawContext("Permanent context", *p_sequence.m_contextPermanent);
    for (const Sequence::Trace& trace : p_sequence.LastSteps())
        ImGui::TextWrapped("%.2f  %s%s: %s", trace.m_time, trace.m_step->Name().c_str(), CallsOf(*trace.m_step).c_str(),
                           trace.m_result.c_str());
    ImGui::TreePop();
}

void DrawFunctions()
{
    SequenceSystemSetting& setting = *SequenceSystemSetting::Instance();
    // TriggerFilterMethod is left out because it shares the list of GenericMethod.
    const std::pair<const char*, ActionMethodType> kinds[] = {{"if", ActionMethodType::ConditionMethod},
                                                              {"target", ActionMethodType::TargetMethod},
                                                              {"calls", ActionMethodType::GenericMethod},
                                                              {"effect", ActionMethodType::EffectMethod}};
    for (const auto& [name, kind] : kinds)
    {
        if (!ImGui::TreeNode(name))
            continue;
        for (const std::string& entry : setting.GetMethodList(kind))
        {
            // Entries have the form "Class/Function"; FindFunction wants only the part after the
            // slash.
            const std::string function = entry.substr(entry.find('/') + 1);
            std::string parameters;
            // Each listed function is also in the name index, so the lookup finds it. Parameters
            // that the step supplies are skipped, as authors don't write them. The first one shown
            // follows a colon, the others a comma.
            for (const Parameter& parameter : SequenceSystemSetting::FindFunction(function)->m_parameters)
                if (parameter.IsAuthored())
                    parameters += fmt::format("{}{}", parameters.empty() ? ": " : ", ", parameter.m_text);
            ImGui::TextWrapped("%s%s", function.c_str(), parameters.c_str());
        }
        ImGui::TreePop();
    }
}
} // namespace

void SequenceWindow::Draw()
{
    // Static, so that the typed filter survives from one frame to the next.
    static ImGuiTextFilter filter;
    filter.Draw("owner or sequence");
    for (const auto& agent : SequenceSystem::Agents())
    {
        std::string owner = Script::NameOf(agent->Owner().get());
        if (const std::string place = Script::NameOf(agent->m_transform.Get()); !owner.starts_with(place))
            owner += " at " + place; // a unit's own name is only its class
        std::string names;
        for (const auto& sequence : agent->Sequences())
            names += " " + sequence->m_name;
        // The filter sees the owner and all its sequence names, so a match on one sequence shows
        // the whole agent. The label changes as sequences come and go; with the agent's address as
        // id, the node stays open.
        if (!filter.PassFilter((owner + names).c_str()) || !ImGui::TreeNodeEx(agent.get(), 0, "%s:%s", owner.c_str(), names.c_str()))
            continue;
        DrawContext("Agent's context", *agent->m_context);
        // The loop runs over a copy, so it doesn't depend on the agent's own list staying
        // unchanged.
        for (const auto& sequence : std::vector(agent->Sequences()))
            DrawSequence(*sequence);
        ImGui::TreePop();
    }
    ImGui::Separator();
    // GetContext would create a missing context, but these names come from the existing ones, so
    // drawing adds none.
    for (const std::string& name : SharedContext::GetAllContextsNames())
        DrawContext(name.c_str(), *SharedContext::GetContext(name));
    if (ImGui::CollapsingHeader("Functions"))
        DrawFunctions();
}

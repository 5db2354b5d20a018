/*
 * Turns the authored dictionary of events into step objects and collects problems as text instead
 * of stopping at the first. Read passes each event to ReadSteps, which picks a kind for each
 * entry, lets ReadStep create and fill the step through its type's fields, and sorts the result by
 * kind. CheckEvents follows once all events are in place, since a step may raise an event that
 * stands later in the content. Steps with a problem in a field are kept; entries of no known kind
 * are left out.
 */
#include "sequence/engine/ActionData.h"

#include "engine/object/FieldCodec.h"
#include "sequence/engine/ConditionStep.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>
#include <fmt/ranges.h>

namespace
{
// A row's place in kKinds is its rank: ReadSteps compares and sorts pointers to the rows, so
// moving a row changes the order in which steps run.
struct StepKind
{
    std::string_view m_word; ///< key of this kind of step in content
    const char* m_class;
    const char* m_field; ///< field for the key's value; null: the value is a dictionary of fields
};
/// All kinds, in the order in which the steps of one event run.
constexpr StepKind kKinds[] = {
    {"if", "ConditionStep", "m_conditions"},
    {"target", "TargettingStep", "m_function"},
    {"do", "CustomStep", "m_function"},
    {"effect", "EffectStep", nullptr},
    {"fx", "FxStep", nullptr},
};
// Words that go with any kind of step. Whether the step's class has the field shows only in
// SetField, which then reports the field's name and not the word.
constexpr std::pair<std::string_view, std::string_view> kOtherWords[] = {
    {"then", "m_eventTriggered"}, {"else", "m_eventOnFail"}, {"mode", "m_mode"},
    {"source", "m_sourceGroup"},  {"from", "m_targetGroup"}, {"into", "m_resultGroup"},
    {"sort", "m_sort"},           {"max", "m_maxNumber"},    {"share", "m_maxPercentage"},
};

/// Joins problems to one text; those of a step begin with its event and number.
class Problems
{
public:
    // The place stays in front of all further problems until the next Enter or Leave. Index 0 of
    // "Hit" reads as "Hit", step 1.
    void Enter(std::string_view p_event, std::size_t p_step) { _place = fmt::format("\"{}\", step {}: ", p_event, p_step + 1); }
    void Leave() { _place.clear(); }
    void Add(std::string_view p_problem)
    {
        // An empty text means success, so callers can pass on the result of a Set without a test.
        if (!p_problem.empty())
            _text += fmt::format("{}{}{}", _text.empty() ? "" : "; ", _place, p_problem);
    }
    const std::string& Text() const { return _text; }

private:
    std::string _place, _text;
};

/// "if" takes one call or a list of them. A wrong call stays in the list and counts as false.
void ReadConditions(ConditionStep& p_step, const Value& p_conditions, Resolver* p_resolver, Problems& p_problems)
{
    // A single call begins with its function's name, a list of calls with another list. So
    // ["HasTarget"] becomes [["HasTarget"]], while [["HasTarget"], ["IsNear"]] stays as it is.
    const Value conditions = p_conditions[0].IsText() ? Value(Value::List{p_conditions}) : p_conditions;
    for (const Value& condition : conditions.Items())
        p_problems.Add(FieldCodec<Method<Sequence>>::Set(p_step.m_conditions.emplace_back(), condition, p_resolver));
}

void SetField(SequenceStep& p_step, const Type& p_type, std::string_view p_field, const Value& p_value, Resolver* p_resolver,
              Problems& p_problems)
{
    const Field* const field = p_type.FindField(p_field);
    if (!field)
        p_problems.Add(fmt::format("there is no \"{}\" in such a step", p_field));
    else if (const std::string problem = field->Set(p_step, p_value, p_resolver); !problem.empty())
        p_problems.Add(fmt::format("{}: {}", p_field, problem));
}

/// The kind of a step in content; null when the value describes no step.
const StepKind* KindOf(const Value& p_step)
{
    // A bare list is a call. A dictionary gets the first kind in table order whose word it has:
    // with both "if" and "do" it is a condition, and ReadStep then reports "do" as unknown. The
    // test for a registered class lets ReadStep dereference Type::Find.
    const auto names = [&](const StepKind& p_each)
    { return (p_step.IsList() ? p_each.m_word == "do" : p_step.Has(p_each.m_word)) && Type::Find(p_each.m_class); };
    const auto found = std::ranges::find_if(kKinds, names);
    return found == std::end(kKinds) ? nullptr : &*found;
}

std::shared_ptr<SequenceStep> ReadStep(const StepKind& p_kind, const Value& p_step, Resolver* p_resolver, Problems& p_problems)
{
    // Wraps the short form, so ["Log", "hit"] is read as { "do": ["Log", "hit"] }. The second call
    // gets a dictionary, so this goes only one level deep.
    if (p_step.IsList())
        return ReadStep(p_kind, Value::Of({{p_kind.m_word, p_step}}), p_resolver, p_problems);
    const Type& type = *Type::Find(p_kind.m_class);
    const auto step = std::static_pointer_cast<SequenceStep>(type.m_create());
    // Shared words come first, then the step's own word. Conditions are handled before m_field,
    // although their row has one, because ReadConditions also accepts a single call.
    for (const auto& [word, value] : p_step.Members())
    {
        const auto other = std::ranges::find(kOtherWords, word, &std::pair<std::string_view, std::string_view>::first);
        if (other != std::end(kOtherWords))
            SetField(*step, type, other->second, value, p_resolver, p_problems);
        else if (word != p_kind.m_word)
            p_problems.Add(fmt::format("there is no \"{}\" in such a step", word));
        else if (auto* const condition = dynamic_cast<ConditionStep*>(step.get()))
            ReadConditions(*condition, value, p_resolver, p_problems);
        else if (p_kind.m_field)
            SetField(*step, type, p_kind.m_field, value, p_resolver, p_problems);
        else
            for (const auto& [field, setting] : value.Members())
                SetField(*step, type, field, setting, p_resolver, p_problems);
    }
    return step;
}

ActionData::Steps ReadSteps(const std::string& p_event, const Value& p_steps, Resolver* p_resolver, Problems& p_problems)
{
    std::vector<std::pair<const StepKind*, std::shared_ptr<SequenceStep>>> steps;
    for (std::size_t i = 0; i < p_steps.Size(); ++i)
    {
        p_problems.Enter(p_event, i);
        const StepKind* const kind = KindOf(p_steps[i]);
        if (!kind)
        {
            p_problems.Add("expected a call or a step with \"if\", \"target\", \"do\", \"effect\" or \"fx\", found " + p_steps[i].ToText());
            continue;
        }
        // Compares with the last accepted step only. In the order "fx", "if", "do", the "if" is
        // reported, but the "do" after it is not. The report changes nothing in the reading, as
        // the sort below puts the steps in order anyway.
        if (!steps.empty() && kind < steps.back().first)
            p_problems.Add(fmt::format("\"{}\" runs before \"{}\": put it there", kind->m_word, steps.back().first->m_word));
        steps.emplace_back(kind, ReadStep(*kind, p_steps[i], p_resolver, p_problems));
        steps.back().second->m_event = p_event;
    }
    // Must be stable, so that steps of one kind keep their authored order: call A, "if", call B
    // become "if", A, B.
    std::ranges::stable_sort(steps, {}, [](const auto& p_each) { return p_each.first; });
    ActionData::Steps sorted;
    for (auto& [kind, step] : steps)
        sorted.push_back(std::move(step));
    return sorted;
}

/// Follows the events that steps raise without a delay, and finds the first chain that leads back to itself.
class LoopSearch
{
public:
    // Keeps a reference to the actions and views of their event names, so these must stay
    // unchanged during the search.
    explicit LoopSearch(const ActionData& p_actions) : _actions(p_actions) {}

    /// The events of the first endless chain that p_event starts; empty when there is none.
    std::string Find(std::string_view p_event)
    {
        // The event is already on the current path, so the chain is closed. With the path A, B, C
        // and the event B, the text is "B -> C -> B"; A only leads there and is left out.
        if (std::ranges::count(_path, p_event) > 0)
            return fmt::format("{} -> {}", fmt::join(std::ranges::find(_path, p_event), _path.end(), " -> "), p_event);
        // All that this event leads to was followed before without finding a loop, perhaps in an
        // earlier call of Find, so it needn't be followed again.
        if (std::ranges::count(_done, p_event) > 0)
            return {};
        // The event stays on the path while its followers are searched. After a find it isn't
        // taken off, so a LoopSearch is finished once it has returned a loop.
        _path.push_back(p_event);
        for (const auto& step : _actions.StepsOf(p_event))
            for (const auto& raised : step->Raises())
                if (std::string loop = raised.m_isAtOnce ? Find(raised.m_event) : std::string(); !loop.empty())
                    return loop;
        _path.pop_back();
        _done.push_back(p_event);
        return {};
    }

private:
    const ActionData& _actions;
    std::vector<std::string_view> _path, _done;
};

void CheckEvents(const ActionData& p_actions, Problems& p_problems)
{
    // Delayed events count here too, as they need steps just like those raised at once. An empty
    // name means that the step raises nothing.
    for (const auto& [event, steps] : p_actions.Events())
        for (std::size_t i = 0; i < steps.size(); ++i)
            for (const auto& raised : steps[i]->Raises())
                if (!raised.m_event.empty() && p_actions.StepsOf(raised.m_event).empty())
                {
                    p_problems.Enter(event, i);
                    p_problems.Add(fmt::format("nothing waits for \"{}\"", raised.m_event));
                }
    // A loop belongs to several steps, so its text must not begin with the place of the last one
    // reported.
    p_problems.Leave();
    // One search serves all events and so shares its list of finished ones. The first loop ends
    // the check.
    LoopSearch search(p_actions);
    for (const auto& [event, steps] : p_actions.Events())
        if (const std::string loop = search.Find(event); !loop.empty())
            return p_problems.Add(fmt::format("never ends without a delay: {}", loop));
}
} // namespace

const ActionData::Steps& ActionData::StepsOf(std::string_view p_event) const
{
    // Lets a missing event return a reference too. A reference to real steps holds only until the
    // next Read, which replaces the events.
    static const Steps none;
    const auto found = std::ranges::find(_events, p_event, [](const auto& p_each) { return std::string_view(p_each.first); });
    return found == _events.end() ? none : found->second;
}

std::string ActionData::Read(const Value& p_events, Resolver* p_resolver)
{
    *this = {};
    // Kept as written, for FieldCodec::Get: the steps themselves are already sorted and lack the
    // refused entries.
    _authored = p_events;
    Problems problems;
    for (const auto& [event, steps] : p_events.Members())
        _events.emplace_back(event, ReadSteps(event, steps, p_resolver, problems));
    problems.Leave();
    m_onUpdateEnabled = !StepsOf(SequenceSystem::EventOnUpdate).empty();
    CheckEvents(*this, problems);
    return problems.Text();
}

#pragma once
// Carries out and records the decisions of a battle, so that its replay repeats them.
//
//     AddCommand ─ live ──→ queue → next fixed step: recorded with its frame (attacks only), then executed
//                └ replay → dropped; the recorded commands are executed when their frame is reached
//
// Stands in the first scene and lives for the whole run.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class CommandData;
class ICommand;

class CommandSystem : public Component,
                      public Hears<CommandSystem, BattleStartEvent>
{
public:
    /// p_immediate: executes it now, not at the next fixed step.
    static void AddCommand(const std::shared_ptr<ICommand>& p_command, bool p_immediate);
    /// How many steps the battle has run; at double speed each counts as two.
    static int CurrentFrame();
    /// Prepares the next battle: frame 0 and an empty queue.
    static void Reset();

    void Awake() override;
    void FixedUpdate() override;
    void HandleEvent(const BattleStartEvent& p_event);

private:
    void CountFrame();
    void ExecuteRecorded() const;

    static inline Ref<CommandSystem> _instance;

    int _currentFrame = 0;
    std::vector<std::shared_ptr<CommandData>> _commandsQueue;

    BOOST_DESCRIBE_CLASS(CommandSystem, (Component), (), (), ())
};

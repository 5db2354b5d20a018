#pragma once
// A command with the frame in which it was executed: live in the queue, then in the recording, or read from one.
//
// As JSON {"f": 128, "c": "CommandUnitLife", "d": {...}}.
#include "battle/flow/ICommand.h"

#include <memory>

class CommandData : public Object
{
public:
    explicit CommandData(std::shared_ptr<ICommand> p_command) : _command(std::move(p_command)) {}
    /// A recorded one. An entry that can't be read never does anything.
    explicit CommandData(const Value& p_entry);

    /// Whether there is such a command at all.
    bool IsKnown() const { return _command != nullptr; }
    /// None without a command.
    Value Dictionary() const;

    int Frame() const { return _frame; }
    void SetFrame(int p_frame) { _frame = p_frame; }
    bool Done() const { return _done; }
    /// For another viewing.
    void Reset() { _done = false; }

    /// Reads the recorded data into the command. Throws a ReadError.
    void Load();
    /// Once.
    void ExecuteCommand();
    void Skip() { _done = true; }

private:
    int _frame = 0;
    Value _dic; ///< None for a live one
    bool _done = false;
    std::shared_ptr<ICommand> _command;
};

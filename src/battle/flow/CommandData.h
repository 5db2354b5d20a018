#pragma once
// A live or recorded command, with its frame in the recording.
//
// As JSON {"f": 128, "c": "CommandUnitLife", "d": {...}}.
#include "battle/flow/ICommand.h"

#include <memory>

class CommandData : public Object
{
public:
    explicit CommandData(std::shared_ptr<ICommand> p_command) : _command(std::move(p_command)) {}
    /// Reads a recorded command. One of an unknown kind does nothing.
    explicit CommandData(const Value& p_entry);

    /// Whether the game knows this kind of command.
    bool IsKnown() const { return _command != nullptr; }
    /// The entry for the recording; none without a command.
    Value Dictionary() const;

    int Frame() const { return _frame; }
    void SetFrame(int p_frame) { _frame = p_frame; }
    bool Done() const { return _done; }
    /// Lets the command execute again, for another viewing.
    void Reset() { _done = false; }

    /// Reads the recorded data into the command. May throw a ReadError.
    void Load();
    /// Executes the command, unless it is done.
    void ExecuteCommand();
    void Skip() { _done = true; }

private:
    int _frame = 0;
    Value _dic; ///< the recorded data; None for a live command
    bool _done = false;
    std::shared_ptr<ICommand> _command;
};

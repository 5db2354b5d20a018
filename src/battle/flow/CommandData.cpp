/*
 * Rebuilds a recorded command from its entry and writes one back, keeping the raw data until Load
 * hands it to the command.
 */
#include "battle/flow/CommandData.h"

#include "battle/flow/Commands.h"
#include "core/util/Reading.h"

CommandData::CommandData(const Value& p_entry)
    : _frame(Reading::TryInteger(p_entry, "f").value_or(0)), _dic(p_entry["d"]), _command(Commands::Create(p_entry["c"].AsText()))
{
}

Value CommandData::Dictionary() const
{
    return _command ? Value::Of({{"f", _frame}, {"c", _command->GetName()}, {"d", _command->GetData()}}) : Value();
}

void CommandData::Load()
{
    if (_command && _dic.IsDictionary())
        _command->LoadData(_dic);
}

void CommandData::ExecuteCommand()
{
    // The flag is set first, so a command of an unknown kind counts as done too.
    if (std::exchange(_done, true) || !_command)
        return;
    _command->Execute();
}

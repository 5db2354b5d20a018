#pragma once
// A decision of a battle that its replay must repeat. The code that decides adds it as a command; see CommandSystem.
#include "engine/object/Object.h"
#include "engine/object/Value.h"

class ICommand : public Object
{
public:
    virtual const char* GetName() const = 0; ///< its name in recordings
    virtual void Execute() = 0;
    /// Reads the data of a recording, just before the command executes. May throw a ReadError.
    virtual void LoadData(const Value& p_data) = 0;
    virtual Value GetData() const = 0;
};

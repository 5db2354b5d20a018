#pragma once
// A decision of a battle that its replay must repeat. Who decides doesn't change anything himself, but gives a command; see
// CommandSystem.
#include "engine/object/Object.h"
#include "engine/object/Value.h"

class ICommand : public Object
{
public:
    virtual const char* GetName() const = 0; ///< also in recordings
    virtual void Execute() = 0;
    /// From a recording; just before it is executed. Throws a ReadError.
    virtual void LoadData(const Value& p_data) = 0;
    virtual Value GetData() const = 0;
};

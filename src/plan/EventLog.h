#pragma once
// An entry of the defence log.
#include "engine/object/Object.h"

class EventLog : public Object
{
public:
    int m_date = 0; ///< Unix seconds
};

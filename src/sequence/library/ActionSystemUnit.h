#pragma once
// The library of custom steps for units. Each family of functions is a base of its own; authors see them all under this name.
#include "sequence/library/UnitDamageMethods.h"
#include "sequence/library/UnitSearchMethods.h"
#include "sequence/library/UnitSpawnMethods.h"
#include "sequence/library/UnitStateMethods.h"
#include "sequence/library/UnitValueMethods.h"

class ActionSystemUnit : public UnitDamageMethods,
                         public UnitSearchMethods,
                         public UnitSpawnMethods,
                         public UnitStateMethods,
                         public UnitValueMethods
{
    BOOST_DESCRIBE_CLASS(ActionSystemUnit, (UnitDamageMethods, UnitSearchMethods, UnitSpawnMethods, UnitStateMethods, UnitValueMethods), (),
                         (), ())
};

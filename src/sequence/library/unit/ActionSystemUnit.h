#pragma once
// The library of custom steps for units. Each family is a base class; authors see them all as functions of ActionSystemUnit.
#include "sequence/library/unit/UnitDamageMethods.h"
#include "sequence/library/unit/UnitSearchMethods.h"
#include "sequence/library/unit/UnitSpawnMethods.h"
#include "sequence/library/unit/UnitStateMethods.h"
#include "sequence/library/unit/UnitValueMethods.h"

class ActionSystemUnit : public UnitDamageMethods,
                         public UnitSearchMethods,
                         public UnitSpawnMethods,
                         public UnitStateMethods,
                         public UnitValueMethods
{
    BOOST_DESCRIBE_CLASS(ActionSystemUnit, (UnitDamageMethods, UnitSearchMethods, UnitSpawnMethods, UnitStateMethods, UnitValueMethods), (),
                         (), ())
};

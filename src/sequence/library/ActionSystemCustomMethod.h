/*
 * Joins ten families of step functions into one class by inheritance and adds no function of its
 * own. The class has to name its families twice, once for C++ and once for Boost.Describe.
 */
#pragma once
// The general library of custom steps. It has more functions than one class may list, so each family is a base of its own.
#include "sequence/library/AnalyticsMethods.h"
#include "sequence/library/BattleMethods.h"
#include "sequence/library/DelayMethods.h"
#include "sequence/library/DiagnosticMethods.h"
#include "sequence/library/SequenceMethods.h"
#include "sequence/library/scene/SceneObjectMethods.h"
#include "sequence/library/scene/VisualMethods.h"
#include "sequence/library/unit/ActiveOrderMethods.h"
#include "sequence/library/unit/GroupMethods.h"
#include "sequence/library/unit/GroupQueryMethods.h"

// Function names must not occur in two of the families, because a lookup through this class would
// then be ambiguous.
class ActionSystemCustomMethod : public ActiveOrderMethods,
                                 public AnalyticsMethods,
                                 public BattleMethods,
                                 public DelayMethods,
                                 public DiagnosticMethods,
                                 public GroupMethods,
                                 public GroupQueryMethods,
                                 public SceneObjectMethods,
                                 public SequenceMethods,
                                 public VisualMethods
{
    // Boost.Describe reports only the bases listed here, so a family that is merely inherited
    // stays invisible to reflection. The empty lists are the class's own public, protected and
    // private members.
    BOOST_DESCRIBE_CLASS(ActionSystemCustomMethod,
                         (ActiveOrderMethods, AnalyticsMethods, BattleMethods, DelayMethods, DiagnosticMethods, GroupMethods,
                          GroupQueryMethods, SceneObjectMethods, SequenceMethods, VisualMethods),
                         (), (), ())
};

#pragma once
// The general library of custom steps. It has more functions than one class may list, so each family is a base of its own;
// authors see them all under this name.
#include "sequence/library/DelayMethods.h"
#include "sequence/library/DiagnosticMethods.h"

class ActionSystemCustomMethod : public DelayMethods,
                                 public DiagnosticMethods
{
    BOOST_DESCRIBE_CLASS(ActionSystemCustomMethod, (DelayMethods, DiagnosticMethods), (), (), ())
};

#pragma once
// Custom steps of the lessons: they let heroes speak, fill armies, limit what the player may touch, and show where to look. Each family is
// a base class; authors see them all as functions of ActionSystemTutorial.
#include "sequence/library/tutorial/LessonArmyMethods.h"
#include "sequence/library/tutorial/LessonControlMethods.h"
#include "sequence/library/tutorial/LessonDialogMethods.h"
#include "sequence/library/tutorial/LessonGuideMethods.h"
#include "sequence/library/tutorial/LessonHighlightMethods.h"
#include "sequence/library/tutorial/LessonObjectMethods.h"
#include "sequence/library/tutorial/LessonProgressMethods.h"
#include "sequence/library/tutorial/LessonStageMethods.h"

class ActionSystemTutorial : public LessonArmyMethods,
                             public LessonControlMethods,
                             public LessonDialogMethods,
                             public LessonGuideMethods,
                             public LessonHighlightMethods,
                             public LessonObjectMethods,
                             public LessonProgressMethods,
                             public LessonStageMethods
{
    BOOST_DESCRIBE_CLASS(ActionSystemTutorial,
                         (LessonArmyMethods, LessonControlMethods, LessonDialogMethods, LessonGuideMethods, LessonHighlightMethods,
                          LessonObjectMethods, LessonProgressMethods, LessonStageMethods),
                         (), (), ())
};

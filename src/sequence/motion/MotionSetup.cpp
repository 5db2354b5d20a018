/*
 * Passes the motion classes to RegisterType: the components that blend floats, animate materials
 * and follow paths, and the data asset AnimatorSwap.
 */
#include "sequence/motion/MotionSetup.h"

#include "engine/animation/AnimatorController.h"
#include "engine/object/Describe.h"
#include "sequence/motion/AnimateFloatAnim.h"
#include "sequence/motion/AnimateMaterial.h"
#include "sequence/motion/AnimatorSwap.h"
#include "sequence/motion/NavMeshPathFollower.h"

void RegisterMotionTypes()
{
    RegisterType<AnimateFloatAnim>();
    RegisterType<AnimateMaterial>();
    RegisterType<AnimatorSwap>();
    RegisterType<NavMeshPathFollower>();
}

/*
 * Registers the deployment's types with the engine, one call for each. A new type needs its own
 * line and its header here, because the template is instantiated with the class itself. The calls
 * do not depend on one another.
 */
#include "battle/deployment/DeploymentSetup.h"

#include "battle/deployment/DeployPositionContainer.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/deployment/FreePlaces.h"
#include "battle/deployment/TransformDataTable.h"
#include "battle/deployment/TurtleAnimation.h"
#include "battle/deployment/TurtleLanding.h"
#include "battle/deployment/UnitHolder.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "sequence/engine/SequenceData.h"

void RegisterDeploymentTypes()
{
    RegisterType<DeployPositionContainer>();
    RegisterType<DeploymentSystem>();
    RegisterType<FreePlaces>();
    RegisterType<TransformDataTable>();
    RegisterType<TurtleAnimation>();
    RegisterType<TurtleLanding>();
    RegisterType<UnitHolder>();
}

/*
 * Awake stores the component in a file-wide reference, which Instance reads.
 */
#include "core/scene/CoroutineContainer.h"

namespace
{
Ref<CoroutineContainer> s_instance;
}

void CoroutineContainer::Awake()
{
    s_instance = this;
}

CoroutineContainer* CoroutineContainer::Instance()
{
    return s_instance.Get();
}

/*
 * Polls the mines for as long as the game runs. Awake keeps the object across scenes, and Start
 * launches one endless routine that waits for the storage paths and then updates the mines at a
 * fixed interval. What a mine holds depends on the clock, so the interval only limits how late an
 * event can come.
 */
#include "base/collect/FreemiumGenerator.h"

#include "base/Mine.h"
#include "base/collect/CollectEvents.h"
#include "core/event/NotificationSystem.h"
#include "core/storage/PathManager.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/outpost/OutpostEvents.h"

void FreemiumGenerator::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}

void FreemiumGenerator::Start()
{
    StartRoutine(Produce());
}

Routine FreemiumGenerator::Produce()
{
    constexpr float kPeriod = 10;
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    for (;;)
    {
        // Updates before waiting, so the first amounts are there without a delay.
        UpdateMines();
        co_await Seconds(kPeriod);
    }
}

// UpdateProduction is asked last in both conditions, because it changes the mine and reports the
// threshold only once. Called for a mine that is then skipped, it would use up that report. With a
// threshold of 100, amounts of 90, 110 and 130 give one event, at 110.
void FreemiumGenerator::UpdateMines()
{
    // Copies, because handlers of the events may change the lists.
    for (const auto& outpost : std::vector(StagesContainer::Outposts()))
        if (outpost->Mine() && outpost->Owner() == OutpostOwner::Me && outpost->Mine()->UpdateProduction())
            NotificationSystem::Publish(MineOutpostGenerateEvent{outpost});
    for (const auto& mine : std::vector(Session::UserCurrent()->m_mines))
        if (mine->Initialized() && mine->UpdateProduction())
            NotificationSystem::Publish(MineCampGenerateEvent({mine->m_type, mine->Index()}));
}

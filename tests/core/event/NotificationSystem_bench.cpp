/*
 * Measures one Publish that reaches 1000 living subscribers. Creating and subscribing them stays
 * outside the timed loop, and the vector keeps them alive during it.
 */
#include "core/event/NotificationSystem.h"

#include <benchmark/benchmark.h>

namespace
{
struct TickEvent
{
    int m_amount = 1;
};

class Counter : public Object,
                public Hears<Counter, TickEvent>
{
public:
    void HandleEvent(const TickEvent& p_event) { m_count += p_event.m_amount; }
    long m_count = 0;
};

void PublishTo1000(benchmark::State& p_state)
{
    std::vector<std::shared_ptr<Counter>> counters(1000);
    for (auto& counter : counters)
    {
        counter = std::make_shared<Counter>();
        NotificationSystem::Subscribe(counter.get());
    }
    for (auto _ : p_state)
        NotificationSystem::Publish(TickEvent());
    // Uses a result, so that the compiler can't drop the counting as unneeded.
    benchmark::DoNotOptimize(counters.front()->m_count);
}
} // namespace

BENCHMARK(PublishTo1000)->Name("bus/publish_1000");

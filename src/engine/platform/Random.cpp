#include "engine/platform/Random.h"

#include <random>

namespace
{
std::mt19937& Generator()
{
    static std::mt19937 generator{std::random_device()()};
    return generator;
}
} // namespace

void Random::Seed(int p_seed)
{
    Generator().seed(static_cast<unsigned>(p_seed));
}

int Random::Range(int p_least, int p_end)
{
    return p_end <= p_least ? p_least : std::uniform_int_distribution(p_least, p_end - 1)(Generator());
}

float Random::Range(float p_least, float p_most)
{
    return p_most <= p_least ? p_least : std::uniform_real_distribution(p_least, p_most)(Generator());
}

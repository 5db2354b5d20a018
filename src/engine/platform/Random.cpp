/*
 * Draws from two separate generators through the same two helpers. Seed gives both the same start.
 */
#include "engine/platform/Random.h"

#include <random>

namespace
{
std::mt19937 s_shared{std::random_device()()}, s_decor{std::random_device()()};

int Whole(std::mt19937& p_generator, int p_least, int p_end)
{
    // The distribution includes both ends, hence the - 1: from 1 to 4 it gives 1, 2 or 3. An empty
    // range draws nothing, so the generator's sequence doesn't move on.
    return p_end <= p_least ? p_least : std::uniform_int_distribution(p_least, p_end - 1)(p_generator);
}

float Real(std::mt19937& p_generator, float p_least, float p_most)
{
    return p_most <= p_least ? p_least : std::uniform_real_distribution(p_least, p_most)(p_generator);
}
} // namespace

void Random::Seed(int p_seed)
{
    for (std::mt19937* const generator : {&s_shared, &s_decor})
        generator->seed(static_cast<unsigned>(p_seed));
}

int Random::Range(int p_least, int p_end)
{
    return Whole(s_shared, p_least, p_end);
}

float Random::Range(float p_least, float p_most)
{
    return Real(s_shared, p_least, p_most);
}

int Random::Decor::Range(int p_least, int p_end)
{
    return Whole(s_decor, p_least, p_end);
}

float Random::Decor::Range(float p_least, float p_most)
{
    return Real(s_decor, p_least, p_most);
}

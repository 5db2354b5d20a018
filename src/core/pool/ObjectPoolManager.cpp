/*
 * Holds the one map of pools, built on first use.
 */
#include "core/pool/ObjectPoolManager.h"

std::map<std::string, std::shared_ptr<ObjectPoolBase>, std::less<>>& ObjectPoolManager::Pools()
{
    static std::map<std::string, std::shared_ptr<ObjectPoolBase>, std::less<>> pools;
    return pools;
}

#pragma once
// Loads object templates ahead of time, so that their first real use doesn't stall: one in each frame, which is also copied once to prepare
// it. The first request creates the loader's object, which is kept across scenes.
#include "engine/object/Component.h"

#include <string>
#include <vector>

class PrefabPreloader : public Component
{
public:
    static void RequestResource(const std::string& p_path);

    void Update() override;

private:
    static inline std::vector<std::string> _keys;
    static inline Ref<PrefabPreloader> _loader;

    BOOST_DESCRIBE_CLASS(PrefabPreloader, (Component), (), (), ())
};

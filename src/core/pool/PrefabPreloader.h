#pragma once
// Loads requested object templates ahead of time, one in each frame, and makes and destroys a copy, so that the first real use doesn't
// stall. The first request creates the loader's object, which is kept across scenes.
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

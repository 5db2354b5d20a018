#pragma once
// Warms up object templates in the background, so that their first real use does not stall: each is loaded in a frame of
// its own, copied once and the copy thrown away. The one loader object is made on the first request and kept.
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

#pragma once
// Gives everybody the global settings. Stands in the first scene, with the asset set there.
#include "engine/object/Component.h"
#include "session/GlobalData.h"

class GlobalDataManager : public Component
{
public:
    std::shared_ptr<GlobalData> m_globalData;

    void Awake() override;

    /// Of the manager that woke last. Without one, settings at their defaults, with one log line.
    static GlobalData& Data();

private:
    static inline Ref<GlobalDataManager> _instance;

    BOOST_DESCRIBE_CLASS(GlobalDataManager, (Component), (m_globalData), (), ())
};

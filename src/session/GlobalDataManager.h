#pragma once
// Holds the global settings for all code. Stands in the first scene, with the asset set there.
#include "engine/object/Component.h"
#include "session/GlobalData.h"

class GlobalDataManager : public Component
{
public:
    std::shared_ptr<GlobalData> m_globalData;

    void Awake() override;

    /// The settings of the manager that woke last. Without them, default settings and an error in the log.
    static GlobalData& Data();

private:
    static inline Ref<GlobalDataManager> _instance;

    BOOST_DESCRIBE_CLASS(GlobalDataManager, (Component), (m_globalData), (), ())
};

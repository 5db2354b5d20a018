#pragma once
// Saves the player's changes to the attack army and the defence plans on the server: at intervals that the server sets, when its scene
// ends, and on request. The scenes of the camp and the plan editor have one.
//
// Only BatchArmyUpdate saves during the tutorial, or while an earlier save of the same kind waits for its reply. Changes made meanwhile
// stay marked. Nothing is saved during a sign-in.
#include "engine/object/Component.h"

class AutoSaveSystem : public Component
{
public:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    /// Calls SaveActiveArmy and SavePlans, if the scene has an AutoSaveSystem.
    static void TriggerSave();
    /// Like TriggerSave, but waits up to two seconds for all requests. Also stores the files that wait (PlayerFile.h).
    static void SaveAndWait();
    /// Whether a save still waits for its reply. Saves of new plans don't count.
    static bool IsSaving() { return _instance && (_instance->_savingActiveArmy || _instance->_savingPlans); }
    /// Queues a save of the attack army without sending the batch, if the scene has an AutoSaveSystem.
    static void BatchArmyUpdate();
    void SaveActiveArmy();
    void SavePlans();

private:
    static bool SendPlans(const Ref<AutoSaveSystem>& p_saver);
    void QueueArmy();
    Routine SaveArmyAgainAndAgain();
    Routine SavePlansAgainAndAgain();

    static inline Ref<AutoSaveSystem> _instance;

    bool _savingActiveArmy = false;
    bool _savingPlans = false;

    BOOST_DESCRIBE_CLASS(AutoSaveSystem, (Component), (), (), ())
};

#pragma once
// Saves the player's changes to the attack army and the defence plans on the server: at intervals that the server sets, when its scene
// ends, and on request. The scenes of the camp and the plan editor have one. During the tutorial, only BatchArmyUpdate saves.
//
// While a save waits for its reply, the next save of the same kind has to wait. Changes made meanwhile stay marked for it. If the scene has
// ended when the reply comes, newer changes to plans are sent at once. Plans that the server doesn't know yet are created there.
#include "engine/object/Component.h"

class AutoSaveSystem : public Component
{
public:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    /// Saves the attack army and the defence plans now, if the scene has an AutoSaveSystem.
    static void TriggerSave();
    /// Saves, and waits up to two seconds for all requests. Called before the game pauses or ends, or the session starts over.
    static void SaveAndWait();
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

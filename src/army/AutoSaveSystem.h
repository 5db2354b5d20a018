#pragma once
// Tells the server of the player's changes to the attack army and the defence plans: at periods that the server sets, when
// its scene ends, and before the player leaves. One stands in the camp's scene and one in the plan editor's.
//
// A save that waits for its reply holds back the next of its kind. A change made meanwhile stays marked for the next one; when
// the scene has ended by then, that one follows at once. Plans that the server doesn't know yet are made there.
#include "engine/object/Component.h"

class AutoSaveSystem : public Component
{
public:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

    /// Saves both, if there is a saver.
    static void TriggerSave();
    /// For whoever is about to pause or end the game, or to drop the player because he wishes it: saves, and lets all requests
    /// finish, for two seconds at most.
    static void SaveAndWait();
    /// Queues the attack army without sending it, if there is a saver.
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

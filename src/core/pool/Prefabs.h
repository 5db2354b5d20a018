#pragma once
// Object templates that code uses by name. Each is loaded on its first use; null when it is missing.
#include <memory>

class SceneObject;

class Prefabs
{
public:
    static std::shared_ptr<SceneObject> ActiveOrderFeedback(); ///< ring at the destination of a live order
    static std::shared_ptr<SceneObject> ActiveOrderCursor();
    static std::shared_ptr<SceneObject> ActiveOrderTrail();
    static std::shared_ptr<SceneObject> UnitRoot();               ///< root object of every unit
    static std::shared_ptr<SceneObject> GroupPrefab();            ///< object of every squad group
    static std::shared_ptr<SceneObject> LoadingBattleResult();    ///< covers the screen while something important is sent
    static std::shared_ptr<SceneObject> MapAreaInfo();            ///< popup about a kind of terrain
    static std::shared_ptr<SceneObject> PopupRequestError();      ///< an error message
    static std::shared_ptr<SceneObject> PopupBattleResultError(); ///< the request with a battle result failed
    static std::shared_ptr<SceneObject> PopupHeroInfo();
    static std::shared_ptr<SceneObject> PopupTroopInfo();
    static std::shared_ptr<SceneObject> PopupInfo();            ///< a title and a text
    static std::shared_ptr<SceneObject> PopupConfirm();         ///< a question
    static std::shared_ptr<SceneObject> PopupConfirmLoss();     ///< the same before something is lost: its only button is red
    static std::shared_ptr<SceneObject> HeroTalk();             ///< a hero speaks to the player
    static std::shared_ptr<SceneObject> PopupNeedActiveArmy();  ///< an attack needs an army
    static std::shared_ptr<SceneObject> TurtleTrainingLoader(); ///< progress of a squad whose troops are still being trained
};

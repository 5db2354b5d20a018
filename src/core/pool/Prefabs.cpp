/*
 * Maps each method to the name of one template and gets it through the shared helper Load. The
 * results are the templates themselves, not copies, so code that wants an object in the scene has
 * to instantiate one.
 */
#include "core/pool/Prefabs.h"

#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"

namespace
{
/// Not cached here, because Assets keeps what it has loaded.
std::shared_ptr<SceneObject> Load(const char* p_name)
{
    // Asks first whether the template exists, so a missing one gives null and LoadTemplate isn't
    // called for it.
    return Assets::HasTemplate(p_name) ? Assets::LoadTemplate(p_name) : nullptr;
}
} // namespace

std::shared_ptr<SceneObject> Prefabs::ActiveOrderFeedback()
{
    return Load("ActiveOrderFeedback");
}

std::shared_ptr<SceneObject> Prefabs::ActiveOrderCursor()
{
    return Load("ActiveOrderCursor");
}

std::shared_ptr<SceneObject> Prefabs::ActiveOrderTrail()
{
    return Load("ActiveOrderTrail");
}

std::shared_ptr<SceneObject> Prefabs::UnitRoot()
{
    // Template names can differ from method names, as here, and the text is what counts.
    return Load("Unit");
}

std::shared_ptr<SceneObject> Prefabs::GroupPrefab()
{
    return Load("Group");
}

std::shared_ptr<SceneObject> Prefabs::LoadingBattleResult()
{
    return Load("UILoadingBattleResult");
}

std::shared_ptr<SceneObject> Prefabs::MapAreaInfo()
{
    return Load("UIMapAreaInfo");
}

std::shared_ptr<SceneObject> Prefabs::PopupRequestError()
{
    return Load("UIPopupRequestError");
}

std::shared_ptr<SceneObject> Prefabs::PopupBattleResultError()
{
    return Load("UIPopupBattleResultError");
}

std::shared_ptr<SceneObject> Prefabs::PopupHeroInfo()
{
    // The word order is turned round compared with the method's name.
    return Load("UIPopupInfoHero");
}

std::shared_ptr<SceneObject> Prefabs::PopupTroopInfo()
{
    // Troops are called "Unit" in the template's name.
    return Load("UIPopupInfoUnit");
}

std::shared_ptr<SceneObject> Prefabs::PopupInfo()
{
    return Load("UIPopupInfo");
}

std::shared_ptr<SceneObject> Prefabs::PopupConfirm()
{
    return Load("UIPopupConfirm");
}

std::shared_ptr<SceneObject> Prefabs::PopupConfirmLoss()
{
    return Load("UIPopupConfirmLoss");
}

std::shared_ptr<SceneObject> Prefabs::HeroTalk()
{
    // Loads a "Dialog" template, although the method says talk.
    return Load("UIHeroDialog");
}

std::shared_ptr<SceneObject> Prefabs::PopupNeedActiveArmy()
{
    return Load("UIPopupNeedActiveArmy");
}

std::shared_ptr<SceneObject> Prefabs::TurtleTrainingLoader()
{
    return Load("TurtleTrainingLoader");
}

/*
 * Runs the registration function of each area of the game, from the engine through army, battle
 * and plans to the social parts and the world map. The functions come from the setup headers
 * included here, so the code below does no registering of its own and only decides what is called
 * and in which order. A static flag is the only state and limits the work to the first call.
 * Game's constructor calls this before it installs the engine parts and loads the first scene, so
 * the types are registered by the time a scene needs them.
 */
#include "app/AllTypes.h"

#include "app/gallery/GallerySetup.h"
#include "army/ArmySetup.h"
#include "army/card/CardSetup.h"
#include "army/editor/EditorSetup.h"
#include "army/refill/RefillSetup.h"
#include "army/shop/ShopSetup.h"
#include "army/slot/SlotSetup.h"
#include "army/upgrade/UpgradeSetup.h"
#include "base/BaseSetup.h"
#include "battle/deployment/DeploymentSetup.h"
#include "battle/display/DisplaySetup.h"
#include "battle/flow/FlowSetup.h"
#include "battle/group/GroupSetup.h"
#include "battle/map/MapSetup.h"
#include "battle/skill/SkillSetup.h"
#include "battle/unit/UnitSetup.h"
#include "core/CoreSetup.h"
#include "core/list/ListSetup.h"
#include "core/widget/WidgetSetup.h"
#include "economy/EconomySetup.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/audio/AudioSetup.h"
#include "engine/content/ContentSetup.h"
#include "engine/debug/DebugSetup.h"
#include "engine/input/InputSetup.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/physics/PhysicsSetup.h"
#include "engine/render/RenderSetup.h"
#include "engine/ui/UiSetup.h"
#include "net/NetSetup.h"
#include "plan/PlanSetup.h"
#include "plan/edit/EditSetup.h"
#include "plan/log/LogSetup.h"
#include "plan/order/OrderSetup.h"
#include "plan/replay/ReplaySetup.h"
#include "plan/selection/SelectionSetup.h"
#include "plan/video/VideoSetup.h"
#include "presentation/PresentationSetup.h"
#include "presentation/camera/CameraSetup.h"
#include "presentation/effect/EffectSetup.h"
#include "presentation/ground/GroundSetup.h"
#include "presentation/input/PointerSetup.h"
#include "presentation/look/LookSetup.h"
#include "presentation/prop/PropSetup.h"
#include "presentation/scenery/ScenerySetup.h"
#include "sequence/condition/ConditionSetup.h"
#include "sequence/effect/SequenceEffectSetup.h"
#include "sequence/engine/SequenceEngineSetup.h"
#include "sequence/library/LibrarySetup.h"
#include "sequence/library/scene/SceneLibrarySetup.h"
#include "sequence/library/tutorial/TutorialLibrarySetup.h"
#include "sequence/library/unit/UnitLibrarySetup.h"
#include "sequence/motion/MotionSetup.h"
#include "sequence/scenario/ScenarioSetup.h"
#include "sequence/tutorial/TutorialSetup.h"
#include "services/ServicesSetup.h"
#include "services/analytics/AnalyticsSetup.h"
#include "services/shop/ItemShopSetup.h"
#include "services/store/StoreSetup.h"
#include "session/SessionSetup.h"
#include "session/debug/DebugSetup.h"
#include "session/settings/SettingsSetup.h"
#include "social/chat/ChatSetup.h"
#include "social/guild/GuildSetup.h"
#include "social/league/LeagueSetup.h"
#include "social/profile/ProfileSetup.h"
#include "social/ranking/RankingSetup.h"
#include "start/StartSetup.h"
#include "start/account/AccountSetup.h"
#include "world/WorldMapSetup.h"
#include "world/attack/AttackSetup.h"
#include "world/map/MapScreenSetup.h"
#include "world/mission/MissionSetup.h"
#include "world/news/NewsSetup.h"
#include "world/outpost/OutpostSetup.h"

#include <utility>

// A new area takes two edits in this file, its setup header above and its call below, because
// nothing finds registration functions by itself. Without the call the program still builds, but
// this function leaves the types of that area out. BattleCommander isn't in the list because it
// registers its own type in Create, when a commander is wanted.
void RegisterAllTypes()
{
    // Static, so the flag outlives the call and all calls share it.
    static bool done = false;
    // exchange sets the flag and hands back its old value: false on the first call, which goes on,
    // and true on the second, which returns. The flag is already true while the functions below
    // run, so a call from inside one of them would return at once instead of starting the list
    // again. It is a plain bool, so the calls belong on one thread.
    if (std::exchange(done, true))
        return;
    // Registering is separate from installing. These functions take no arguments and need no
    // World, while Game calls InstallContent, InstallRender and the like with its World after this
    // function has returned.
    RegisterContentTypes();
    RegisterRenderTypes();
    RegisterPhysicsTypes();
    RegisterNavigationTypes();
    RegisterAnimationTypes();
    RegisterAudioTypes();
    RegisterUiTypes();
    RegisterCoreTypes();
    RegisterWidgetTypes();
    RegisterListTypes();
    RegisterEconomyTypes();
    RegisterPresentationTypes();
    RegisterEffectTypes();
    RegisterGroundTypes();
    RegisterPropTypes();
    RegisterSceneryTypes();
    RegisterCameraTypes();
    RegisterPointerTypes();
    RegisterLookTypes();
    RegisterGalleryTypes();
    RegisterArmyTypes();
    RegisterCardTypes();
    RegisterEditorTypes();
    RegisterRefillTypes();
    RegisterSlotTypes();
    RegisterUpgradeTypes();
    RegisterShopTypes();
    RegisterBaseTypes();
    RegisterBattleDisplayTypes();
    RegisterFlowTypes();
    RegisterDeploymentTypes();
    RegisterGroupTypes();
    RegisterMapTypes();
    RegisterNetTypes();
    RegisterStartTypes();
    RegisterAccountTypes();
    RegisterOrderTypes();
    RegisterPlanTypes();
    RegisterPlanEditTypes();
    RegisterSelectionTypes();
    RegisterReplayTypes();
    RegisterDefenseLogTypes();
    RegisterVideoTypes();
    RegisterSequenceEngineTypes();
    RegisterConditionTypes();
    RegisterLibraryTypes();
    RegisterSceneLibraryTypes();
    RegisterTutorialLibraryTypes();
    RegisterUnitLibraryTypes();
    RegisterMotionTypes();
    RegisterSequenceEffectTypes();
    RegisterTutorialTypes();
    RegisterScenarioTypes();
    RegisterAnalyticsTypes();
    RegisterItemShopTypes();
    RegisterServicesTypes();
    RegisterStoreTypes();
    RegisterSessionTypes();
    RegisterDebugTypes();
    RegisterSettingsTypes();
    RegisterSkillTypes();
    RegisterGuildTypes();
    RegisterChatTypes();
    RegisterProfileTypes();
    RegisterLeagueTypes();
    RegisterRankingTypes();
    RegisterUnitTypes();
    RegisterWorldMapTypes();
    RegisterAttackTypes();
    RegisterMapScreenTypes();
    RegisterMissionTypes();
    RegisterNewsTypes();
    RegisterOutpostTypes();
}

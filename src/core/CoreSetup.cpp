#include "core/CoreSetup.h"

#include "army/ArmyTextCodec.h"
#include "army/UnitData.h"
#include "battle/Map.h"
#include "core/AdditiveLevelLoader.h"
#include "core/AsyncTask.h"
#include "core/AudioEmitter.h"
#include "core/AudioGlobalEmitter.h"
#include "core/BuildDisplay.h"
#include "core/CloseAllPopups.h"
#include "core/ColorPalette.h"
#include "core/CoroutineContainer.h"
#include "core/CryptoSystem.h"
#include "core/DontDestroy.h"
#include "core/ExitGame.h"
#include "core/GlobalDataManager.h"
#include "core/LanguageDetection.h"
#include "core/LanguageSettings.h"
#include "core/LoadScene.h"
#include "core/LocalizedText.h"
#include "core/NotificationTrigger.h"
#include "core/ObjectPoolAgent.h"
#include "core/OpenPopup.h"
#include "core/PathManager.h"
#include "core/PoolSystem.h"
#include "core/Popup.h"
#include "core/PopupInfoDisplay.h"
#include "core/PopupTexts.h"
#include "core/PrefabPreloader.h"
#include "core/SendNotification.h"
#include "core/SpriteCollection.h"
#include "core/SpriteLink.h"
#include "core/UIManager.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Text.h"
#include "sequence/SequenceData.h"
#include "session/PriceCodec.h"
#include "world/PVEStageData.h"

void RegisterCoreTypes()
{
    RegisterType<Quorvel::AdditiveLevelLoader>("AdditiveLevelLoader");
    RegisterType<AsyncTask>();
    RegisterType<AudioEmitter>();
    RegisterType<AudioGlobalEmitter>();
    RegisterType<BuildDisplay>();
    RegisterType<CloseAllPopups>();
    RegisterType<ColorPalette>();
    RegisterType<CoroutineContainer>();
    RegisterType<CryptoSystem>();
    RegisterType<DontDestroy>();
    RegisterType<ExitGame>();
    RegisterType<GlobalData>();
    RegisterType<GlobalDataManager>();
    RegisterType<LanguageDetection>();
    RegisterType<LoadScene>();
    RegisterType<NotificationTrigger>();
    RegisterType<ObjectPoolAgent>();
    RegisterType<OpenPopup>();
    RegisterType<PathManager>();
    RegisterType<PoolSystem>();
    RegisterType<Popup>();
    RegisterType<PopupInfoDisplay>();
    RegisterType<PopupTexts>();
    RegisterType<PrefabPreloader>();
    RegisterType<SendNotification>();
    RegisterType<SpriteCollection>();
    RegisterType<SpriteLink>();
    RegisterType<Quorvel::Configuration>("Configuration");
    RegisterType<Quorvel::LanguageSettings>("LanguageSettings");
    RegisterType<Quorvel::LocalizedText>("LocalizedText");
    RegisterType<UIManager>();
}

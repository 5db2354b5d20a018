/*
 * Registers the core components and data classes with the engine's type registry, so that content
 * can refer to them by name. It has to run before content is loaded, since a name must be known by
 * the time it is looked up.
 */
#include "core/CoreSetup.h"

#include "core/audio/AudioEmitter.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/audio/MusicDatabase.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "core/event/NotificationTrigger.h"
#include "core/event/SendNotification.h"
#include "core/language/LanguageDetection.h"
#include "core/language/LanguageSettings.h"
#include "core/language/LocalizedText.h"
#include "core/look/ColorPalette.h"
#include "core/look/SpriteCollection.h"
#include "core/look/SpriteLink.h"
#include "core/pool/ObjectPoolAgent.h"
#include "core/pool/PoolSystem.h"
#include "core/pool/PrefabPreloader.h"
#include "core/scene/AdditiveLevelLoader.h"
#include "core/scene/AsyncTask.h"
#include "core/scene/CoroutineContainer.h"
#include "core/scene/DontDestroy.h"
#include "core/storage/CryptoSystem.h"
#include "core/storage/PathManager.h"
#include "core/util/FPSCounter.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"

// A new type needs its own line here and the include of its header.
void RegisterCoreTypes()
{
    // Types inside a namespace pass their name as text, without the namespace, while the global
    // ones leave the argument out. The text is the name they are known by, so it must stay the
    // same when a class is renamed or moved to another namespace.
    RegisterType<Quorvel::AdditiveLevelLoader>("AdditiveLevelLoader");
    RegisterType<AsyncTask>();
    RegisterType<AudioEmitter>();
    RegisterType<AudioGlobalEmitter>();
    RegisterType<ColorPalette>();
    RegisterType<CoroutineContainer>();
    RegisterType<CryptoSystem>();
    RegisterType<DontDestroy>();
    RegisterType<FPSCounter>();
    RegisterType<LanguageDetection>();
    RegisterType<Quorvel::MusicDatabase>("MusicDatabase");
    RegisterType<Quorvel::MusicManager>("MusicManager");
    RegisterType<NotificationTrigger>();
    RegisterType<ObjectPoolAgent>();
    RegisterType<PathManager>();
    RegisterType<PoolSystem>();
    RegisterType<PrefabPreloader>();
    RegisterType<SendNotification>();
    RegisterType<Quorvel::SoundManager>("SoundManager");
    RegisterType<SpriteCollection>();
    RegisterType<SpriteLink>();
    RegisterType<Quorvel::LanguageSettings>("LanguageSettings");
    RegisterType<Quorvel::LocalizedText>("LocalizedText");
}

/*
 * Registers the session's components and data classes with the engine, one RegisterType call for
 * each. A new type of this kind needs its own line here.
 */
#include "session/SessionSetup.h"

#include "army/ArmyTextCodec.h"
#include "army/UnitData.h"
#include "economy/PriceCodec.h"
#include "engine/object/Describe.h"
#include "engine/render/Material.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "sequence/engine/SequenceData.h"
#include "session/BankDisplay.h"
#include "session/BuildDisplay.h"
#include "session/ExitGame.h"
#include "session/GlobalDataManager.h"
#include "session/UIManager.h"
#include "session/UserBarDisplay.h"
#include "session/UserDisplay.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/guild/GuildDisplay.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

// RegisterType is a template and is instantiated here, so includes that look unused may supply
// complete types or codecs for the members of the registered classes.
void RegisterSessionTypes()
{
    RegisterType<BuildDisplay>();
    RegisterType<ExitGame>();
    RegisterType<GlobalData>();
    RegisterType<GlobalDataManager>();
    // Registered under an explicit name, without its namespace.
    RegisterType<Quorvel::Configuration>("Configuration");
    RegisterType<UIManager>();
    RegisterType<BankDisplay>();
    RegisterType<ContentRevisionSystem>();
    RegisterType<UserBarDisplay>();
    RegisterType<UserDisplay>();
}

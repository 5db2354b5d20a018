/*
 * Fills the registries from which the program creates components and finds reply parsers, and
 * hooks two delivery functions into the network phase. RegisterNetTypes makes the types and
 * parsers known by name, and InstallNet adds the per-frame work to the world it is given.
 */
#include "net/NetSetup.h"

#include "core/event/SendNotification.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "net/AuthenticationSystem.h"
#include "net/RequestConfigDisplay.h"
#include "net/RequestManager.h"
#include "net/RequestTest.h"
#include "net/parser/ParserArmy.h"
#include "net/parser/ParserBattle.h"
#include "net/parser/ParserBuildings.h"
#include "net/parser/ParserGuild.h"
#include "net/parser/ParserMission.h"
#include "net/parser/ParserNews.h"
#include "net/parser/ParserRegistry.h"
#include "net/parser/ParserReplays.h"
#include "net/parser/ParserUnits.h"
#include "net/parser/ParserUser.h"
#include "net/parser/ParserWorldmap.h"

void RegisterNetTypes()
{
    RegisterType<AuthenticationSystem>();
    // These two classes live in the namespace Quorvel and are registered under names without it.
    RegisterType<Quorvel::RequestConfigurationSetting>("RequestConfigurationSetting");
    RegisterType<Quorvel::RequestManager>("RequestManager");
    RegisterType<RequestConfigDisplay>();
    RegisterType<RequestTest>();

    // Registering a parser class only makes it available. ParseManager looks in it only when
    // m_parseMethods lists its name, and the order of that list, not the order here, decides which
    // class wins.
    RegisterParsers<ParserArmy>();
    RegisterParsers<ParserBattle>();
    RegisterParsers<ParserBuildings>();
    RegisterParsers<ParserGuild>();
    RegisterParsers<ParserMission>();
    RegisterParsers<ParserNews>();
    RegisterParsers<ParserReplays>();
    RegisterParsers<ParserUnits>();
    RegisterParsers<ParserUser>();
    RegisterParsers<ParserWorldmap>();
}

void InstallNet(World& p_world)
{
    p_world.AddSystem(Phase::Network, &HttpClient::Update);
    p_world.AddSystem(Phase::Network, &ServiceCalls::Deliver);
}

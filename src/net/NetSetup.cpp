#include "net/NetSetup.h"

#include "core/event/SendNotification.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "net/AuthenticationSystem.h"
#include "net/ParserArmy.h"
#include "net/ParserBattle.h"
#include "net/ParserBuildings.h"
#include "net/ParserGuild.h"
#include "net/ParserMission.h"
#include "net/ParserNews.h"
#include "net/ParserRegistry.h"
#include "net/ParserReplays.h"
#include "net/ParserUnits.h"
#include "net/ParserUser.h"
#include "net/ParserWorldmap.h"
#include "net/RequestConfigDisplay.h"
#include "net/RequestManager.h"
#include "net/RequestTest.h"
#include "services/WebAnalyticsHost.h"
#include "start/AutoLogout.h"
#include "start/CreateAccount.h"
#include "start/ErrorDisplay.h"
#include "start/LoginMenu.h"
#include "start/NewVersion.h"

void RegisterNetTypes()
{
    RegisterType<AuthenticationSystem>();
    RegisterType<AutoLogout>();
    RegisterType<CreateAccount>();
    RegisterType<ErrorDisplay>();
    RegisterType<LoginMenu>();
    RegisterType<NewVersion>();
    RegisterType<Quorvel::RequestConfigurationSetting>("RequestConfigurationSetting");
    RegisterType<Quorvel::RequestManager>("RequestManager");
    RegisterType<RequestConfigDisplay>();
    RegisterType<RequestTest>();
    RegisterType<WebAnalyticsHost>();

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

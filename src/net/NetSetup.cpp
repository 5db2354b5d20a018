#include "net/NetSetup.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/platform/HttpClient.h"
#include "engine/ui/Text.h"
#include "net/RequestConfigDisplay.h"
#include "net/RequestManager.h"
#include "net/RequestTest.h"

void RegisterNetTypes()
{
    RegisterType<Quorvel::RequestConfigurationSetting>("RequestConfigurationSetting");
    RegisterType<Quorvel::RequestManager>("RequestManager");
    RegisterType<RequestConfigDisplay>();
    RegisterType<RequestTest>();
}

void InstallNet(World& p_world)
{
    p_world.AddSystem(Phase::Network, &HttpClient::Update);
}

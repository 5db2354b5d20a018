/*
 * Queues a single request, sends it as a batch and logs from its handler whether it succeeded.
 */
#include "net/RequestTest.h"

#include "engine/platform/Log.h"
#include "net/RequestManager.h"

using Quorvel::RequestManager;

void RequestTest::Start()
{
    const auto report = [](const Value& p_reply, bool p_success)
    {
        // Only a dictionary can hold "statusMessage"; other failures get a general text.
        if (p_success)
            Log::Info("Succeed");
        else
            Log::Info("Failed {}", p_reply.IsDictionary() ? p_reply["statusMessage"].ToText() : "General error");
    };
    RequestManager::BatchEvent("forgot_password", Value::Of({{"email", "test@example.com"}}), report);
    RequestManager::BatchSend();
}

#include "server/Content.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
/// The whole table when the client has another revision, even a newer one; else an empty reply.
Value Revision(Call& p_call)
{
    const Content& content = p_call.m_content;
    if (p_call.m_body["last_update_at"].AsInt() == content.m_revision)
        return Value::NewDictionary();
    Value reply = Value::Of({{"last_update_at", content.m_revision}});
    for (const auto& [key, value] : content.m_revisions[p_call.m_name].Members())
        reply.Set(key, value);
    return reply;
}
} // namespace

void Server::AddContentRules(Rules& p_rules)
{
    p_rules["content_revision_exchange_rate"] = Revision;
    p_rules["content_revision_league"] = Revision;
    p_rules["content_revision_unit"] = Revision;
    p_rules["content_revision_conquest_reward"] = Revision;
    p_rules["content_revision_team"] = Revision;
    p_rules["content_revision_settings"] = Revision;
}

#pragma once
// Asks an outside service for newer builds at the start and at each return to the game, and offers them. Does nothing without
// the id and the token from UpdateCheckConfiguration. The game server has its own check, which can refuse an old version.
#include "engine/object/Component.h"
#include "services/UpdateCheckConfiguration.h"

struct HttpReply;

namespace Quorvel::UpdateCheck
{
class UpdateCheckWrapper : public Component
{
public:
    std::string m_sceneUpdate;                  ///< loaded when there is an update; may be empty
    std::shared_ptr<SceneObject> m_popupUpdate; ///< the offer's template; optional

    void Awake() override;
    void Start() override;

    static UpdateCheckWrapper* Instance() { return _instance.Get(); }
    void CheckVersion();

private:
    void HandleListing(const HttpReply& p_reply);
    void Offer(int p_version, bool p_mandatory);

    static inline Ref<UpdateCheckWrapper> _instance;

    std::shared_ptr<UpdateCheckConfiguration> _configuration;
    std::string _appId;
    std::string _apiToken;

    BOOST_DESCRIBE_CLASS(UpdateCheckWrapper, (Component), (m_sceneUpdate, m_popupUpdate), (), ())
};
} // namespace Quorvel::UpdateCheck

/*
 * Queues paths and handles one per frame from the back, so the latest request comes first.
 */
#include "core/pool/PrefabPreloader.h"

#include "engine/content/Assets.h"
#include "engine/object/World.h"

#include <algorithm>

void PrefabPreloader::RequestResource(const std::string& p_path)
{
    // Only waiting paths count as duplicates; one already handled can be queued again.
    if (std::find(_keys.begin(), _keys.end(), p_path) != _keys.end())
        return;
    _keys.push_back(p_path);
    // An existing loader picks up the new path in its Update.
    if (_loader)
        return;
    SceneObject& object = SceneObject::Create("PrefabPreloader");
    World::Current().KeepAcrossScenes(object);
    _loader = object.AddComponent<PrefabPreloader>();
}

void PrefabPreloader::Update()
{
    if (_keys.empty())
        return;
    const std::string path = std::move(_keys.back());
    _keys.pop_back();
    if (Assets::HasTemplate(path))
        Destroy(&Instantiate(*Assets::LoadTemplate(path)));
}

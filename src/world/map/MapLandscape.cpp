#include "world/map/MapLandscape.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"

#include <cmath>

void MapLandscape::Prepare(const std::shared_ptr<SceneObject>& p_map)
{
    const auto* const view = p_map ? p_map->GetComponentInChildren<MapLandscape>() : nullptr;
    if (_island || !view || !view->m_landscape || !Graphics::IsOpen())
        return;
    _island = Instantiate(*view->m_landscape);
    World::Current().KeepAcrossScenes(*_island);
    _island->SetActive(false);
}

void MapLandscape::OnEnable()
{
    if (!_island)
        return;
    _shown = this;
    _island->SetActive(true);
    _camera = _island->Find("Camera")->GetComponent<Camera>(); // by name, because the ground has a camera, too
    Follow();
}

void MapLandscape::OnDisable()
{
    // The map may have been opened again, and show the island already.
    if (_island && (!_shown || _shown.Get() == this))
        _island->SetActive(false);
}

void MapLandscape::Follow() const
{
    if (!_camera || !m_map || !m_canvas)
        return;
    const float metre = m_unitsOfMetre * m_map->Owner().LocalScale().y;
    const glm::vec2 middle = m_map->ScreenPointToLocal(m_canvas->GetRect().ScreenRect().Center()).value_or(glm::vec2(0)) / m_unitsOfMetre;
    // Seen from above at an angle, the ground looks shorter than it is.
    const float shortened = std::abs(_camera->Owner().Forward().y);
    _camera->m_orthographicSize = m_canvas->GetRect().Size().y / metre * 0.5f;
    _camera->Owner().SetLocalPosition({middle.x, 0, middle.y / shortened});
}

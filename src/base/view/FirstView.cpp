#include "base/view/FirstView.h"

#include "army/slot/OpenNewSquad.h"
#include "base/view/BuildingDisplay.h"
#include "base/view/UpgradeDisplay.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "presentation/camera/CameraFrame.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"
#include "presentation/camera/ClearView.h"

#include <algorithm>
#include <limits>

namespace
{
/// Aims the camera at the camp, and counts what is covered or off the screen. Its rectangles are in pixels.
class CampPicture
{
public:
    CampPicture(const FirstView& p_view, Camera& p_camera, CameraPan& p_pan, const Canvas& p_screen)
        : _view(p_view), _camera(p_camera), _pan(p_pan), _unit(p_screen.ScaleFactor()),
          _buttons(ClearView::Covers(p_screen, *p_view.m_levels, kGap, true))
    {
        const glm::vec2 size = p_camera.PixelSize(), wide(3 * size.x, size.y), high(size.x, 3 * size.y);
        _beyond = {{-size, wide}, {-size, high}, {{-size.x, size.y}, wide}, {{size.x, -size.y}, high}};
        Look();
    }
    bool IsEmpty() const { return _buildings.empty(); }
    /// How many buildings and signs a move by p_way leaves covered or off the screen. A sign counts like 100 buildings. The signs of
    /// turtles may be off the screen.
    std::ptrdiff_t CountCovered(const glm::vec2& p_way = {0, 0}) const
    {
        constexpr std::ptrdiff_t kMany = 100;
        return kMany * (ClearView::CountCovered(_signs, _beyond, p_way) + ClearView::CountCovered(_signs, _buttons, p_way) +
                        ClearView::CountCovered(_turtles, _buttons, p_way)) +
               ClearView::CountCovered(_buildings, _beyond, p_way) + ClearView::CountCovered(_buildings, _buttons, p_way);
    }
    void ZoomTo(float p_size)
    {
        _camera.m_orthographicSize = p_size;
        Look();
        Rect camp;
        for (const Rect& building : _buildings)
            camp = camp.Around(building);
        Move(glm::vec2(_camera.PixelSize()) * 0.5f - camp.Center());
        const Rect reach = _pan.Reach();
        Move(ClearView::WayOut([this](const glm::vec2& p_way) { return CountCovered(p_way); }, -reach.Max() * PixelsOfMetre(),
                               -reach.m_min * PixelsOfMetre(), _unit));
    }

private:
    /// Canvas units: the gap around buttons, and the room below a building's sign for the shield with its level.
    static constexpr float kGap = 8, kShield = 20;

    void Look()
    {
        _signs.clear();
        _buildings.clear();
        _turtles.clear();
        for (const auto& building : World::Current().FindComponents<BuildingDisplay>())
            if (const auto& model = building->m_upgradeDisplay; model && building->IsInUse())
            {
                const glm::vec3 roof = model->Owner().ToWorld(model->m_upgradeSignPos);
                _signs.push_back(Room(roof, roof, model->m_level > 0 ? kShield : 0, _view.m_height));
                _buildings.push_back(Room(building->Owner().Position(), roof, 0, 0));
            }
        // Height of the sign over a turtle without and with a squad, in metres; half the sign's size, in canvas units.
        constexpr float kHint = 1.7f, kTraining = 4.7f, kHalf = 36;
        for (const auto& place : World::Current().FindComponents<OpenNewSquad>())
        {
            const glm::vec3 sign = place->Owner().Position() + glm::vec3(0, place->Enabled() ? kHint : kTraining, 0);
            _turtles.push_back(Room(sign, sign, kHalf, kHalf));
        }
    }
    /// The screen area from p_from up to p_to, as wide as a sign. p_below and p_above extend it, in canvas units.
    Rect Room(const glm::vec3& p_from, const glm::vec3& p_to, float p_below, float p_above) const
    {
        const glm::vec2 from = _camera.WorldToScreen(p_from), to = _camera.WorldToScreen(p_to);
        const float width = _view.m_width * _unit;
        return {{from.x - width * 0.5f, from.y - p_below * _unit}, {width, to.y - from.y + (p_below + p_above) * _unit}};
    }
    glm::vec2 PixelsOfMetre() const
    {
        const glm::vec3 ground = _pan.TopRight() - _pan.BottomLeft();
        return glm::vec2(_camera.PixelSize()) / glm::vec2(ground.x, ground.z);
    }
    void Move(const glm::vec2& p_way)
    {
        const glm::vec2 ground = p_way / PixelsOfMetre();
        _camera.Owner().SetPosition(_camera.Owner().Position() - glm::vec3(ground.x, 0, ground.y));
        _pan.ConstrainToBounds();
        Look();
    }

    const FirstView& _view;
    Camera& _camera;
    CameraPan& _pan;
    float _unit; ///< pixels of a canvas unit
    std::vector<Rect> _buttons, _beyond, _signs, _buildings, _turtles;
};
} // namespace

void FirstView::Start()
{
    Camera* const camera = Camera::Main();
    auto* const pan = camera ? camera->GetComponent<CameraPan>() : nullptr;
    auto* const zoom = camera ? camera->GetComponent<CameraZoom>() : nullptr;
    const auto* const levels = m_levels ? m_levels->GetComponent<RectTransform>() : nullptr;
    if (!pan || !zoom || !levels)
        return;
    CanvasSystem::ForceUpdateCanvases();
    CampPicture camp(*this, *camera, *pan, *levels->GetCanvas());
    if (camp.IsEmpty())
        return;
    constexpr float kStep = 0.5f;
    const float largest = std::max(camera->m_orthographicSize, std::min(m_largestZoom, CameraZoom::m_zoomOutMax));
    std::ptrdiff_t fewest = std::numeric_limits<std::ptrdiff_t>::max();
    for (float size = camera->m_orthographicSize; size <= largest && fewest > 0; size += kStep)
        if (camp.ZoomTo(size); camp.CountCovered() < fewest)
        {
            fewest = camp.CountCovered();
            zoom->m_zoomCurrent = size;
        }
    camp.ZoomTo(zoom->m_zoomCurrent);
    Owner().SetPosition(camera->Owner().Position() - CameraFrame::kCameraOffset);
}

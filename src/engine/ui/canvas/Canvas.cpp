/*
 * Keeps a list of the enabled canvases and fits the outermost ones to their picture. OnEnable()
 * and OnDisable() maintain the list, from which InDrawingOrder() picks and sorts. Fit() places,
 * scales and sizes a canvas on the screen; one in the scene stays where it is and at most turns or
 * changes its scale. In the scene Fit() also measures _distance, which ScaleFactor(), IsShownBy()
 * and the drawing order read: they know the camera's place as of the last Fit().
 */
#include "engine/ui/canvas/Canvas.h"

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasPicture.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <tuple>

namespace
{
std::vector<Canvas*>& RunningCanvases()
{
    static std::vector<Canvas*> canvases;
    return canvases;
}

/// How many metres of the world the camera's picture shows from bottom to top, at this distance.
float HeightOfView(const Camera& p_camera, float p_distance)
{
    return 2 * (p_camera.m_orthographic ? p_camera.m_orthographicSize : p_distance * std::tan(glm::radians(p_camera.m_fieldOfView) * 0.5f));
}
} // namespace

Canvas::Canvas() : _picture(std::make_unique<CanvasPicture>()) {}

Canvas::~Canvas()
{
    // The list holds plain pointers, so a canvas must not outlive its entry, even if OnDisable()
    // wasn't called.
    std::erase(RunningCanvases(), this);
}

std::vector<Canvas*> Canvas::InDrawingOrder()
{
    std::vector<Canvas*> canvases;
    std::ranges::copy_if(RunningCanvases(), std::back_inserter(canvases),
                         [](const Canvas* p_canvas) { return p_canvas->IsRunning() && p_canvas->IsOutermost(); });
    // Compares from left to right: scene before screen, m_keepsSize after the rest of the scene,
    // then the sorting order, then the distance. It is negated to put farther ones first: 12 and 5
    // metres become -12 and -5. Equal canvases stay in the order in which they were enabled.
    std::ranges::stable_sort(canvases, {},
                             [](const Canvas* p_canvas)
                             {
                                 const bool isOnScreen = p_canvas->m_mode != CanvasMode::World;
                                 return std::tuple(isOnScreen, !isOnScreen && p_canvas->m_keepsSize, p_canvas->m_sortingOrder,
                                                   -p_canvas->_distance);
                             });
    return canvases;
}

bool Canvas::IsOutermost() const
{
    const SceneObject* const parent = Owner().Parent();
    return !parent || !parent->GetComponentInParent<Canvas>();
}

const Camera* Canvas::DrawingCamera() const
{
    if (m_mode == CanvasMode::World)
        return Camera::Main();
    return m_mode == CanvasMode::Camera ? m_camera.Get() : nullptr;
}

bool Canvas::IsShownBy(const Camera* p_camera) const
{
    if (m_mode != CanvasMode::World)
        return DrawingCamera() == p_camera;
    return p_camera && DrawingCamera() == p_camera && _distance > p_camera->m_nearPlane &&
           (p_camera->m_cullingMask >> Owner().m_layer & 1) != 0;
}

glm::vec2 Canvas::PixelSize() const
{
    const Camera* const camera = DrawingCamera();
    return camera ? camera->PixelSize() : Graphics::Size();
}

float Canvas::ScaleFactor() const
{
    if (m_mode == CanvasMode::World)
    {
        const Camera* const camera = DrawingCamera();
        // The matrix's second column is one unit upwards, in metres. With 0.02 metres, a picture
        // 1000 pixels high and a view of 10 metres, a unit takes 0.02 * 1000 / 10 = 2 pixels.
        const float metres = glm::length(glm::vec3(Owner().WorldMatrix()[1]));
        return camera ? metres * PixelSize().y / HeightOfView(*camera, std::max(_distance, camera->m_nearPlane)) : 1;
    }
    return ScreenFactor();
}

float Canvas::ScreenFactor() const
{
    // The smaller share wins, so that the whole reference fits: 1600x1200 for 1280x720 gives 1.25
    // and 1.67, hence 1.25. The lower limits keep this division and the one by the result in
    // FitToScreen() away from zero.
    const glm::vec2 shares = PixelSize() / glm::max(m_referenceResolution, glm::vec2(1));
    return std::max(std::min(shares.x, shares.y), 0.01f);
}

void Canvas::Fit()
{
    if (!IsOutermost())
        return;
    if (m_mode == CanvasMode::World)
        FitToScene();
    else
        FitToScreen();
    GetRect().Apply();
}

void Canvas::FitToScene()
{
    const Camera* const camera = DrawingCamera();
    if (!camera)
        return;
    SceneObject& owner = Owner();
    // Measured along the view direction, not straight to the object. KeepSize() needs the new
    // value, because ScaleFactor() reads it.
    _distance = glm::dot(owner.Position() - camera->Owner().Position(), camera->Owner().Forward());
    if (m_facesCamera && owner.Rotation() != camera->Owner().Rotation())
        owner.SetRotation(camera->Owner().Rotation());
    if (m_keepsSize)
        KeepSize();
}

void Canvas::KeepSize()
{
    constexpr float kClose = 0.0001f;
    // The factor grows in proportion to the object's scale, so one multiplication reaches the
    // wish: 3 pixels instead of 1.5 halve the scale. The tolerance stops rounding errors from
    // changing it again in each layout.
    const float factor = ScaleFactor(), wished = ScreenFactor();
    // A canvas that was shrunk to nothing stays so.
    if (factor > 0 && std::abs(factor - wished) > kClose * wished)
        Owner().SetLocalScale(Owner().LocalScale() * (wished / factor));
}

void Canvas::FitToScreen()
{
    SceneObject& owner = Owner();
    const glm::vec2 pixels = PixelSize();
    glm::vec3 position(pixels * 0.5f, 0);
    glm::quat rotation(1, 0, 0, 0);
    float scale = ScaleFactor();
    if (const Camera* const camera = DrawingCamera())
    {
        rotation = camera->Owner().Rotation();
        position = camera->Owner().Position() + camera->Owner().Forward() * m_planeDistance;
        // Turns pixels into metres at the plane's distance: a view 10.8 metres high on 1080 pixels
        // makes 0.01 metres of each pixel.
        scale *= HeightOfView(*camera, m_planeDistance) / std::max(pixels.y, 1.0f);
    }
    if (owner.Position() != position)
        owner.SetPosition(position);
    if (owner.Rotation() != rotation)
        owner.SetRotation(rotation);
    if (owner.LocalScale() != glm::vec3(scale))
        owner.SetLocalScale(glm::vec3(scale));
    RectTransform& rect = GetRect();
    // In units, the side that has room to spare exceeds the reference: 1600x1200 at 1.25 gives
    // 1280x960.
    const glm::vec2 size = pixels / ScaleFactor();
    if (rect.Size() != size || rect.m_pivot != glm::vec2(0.5f))
    {
        rect.m_anchorMin = rect.m_anchorMax = rect.m_pivot = glm::vec2(0.5f);
        rect.m_sizeDelta = size;
    }
}

std::uint64_t Canvas::LaidOut() const
{
    return _picture->m_laidOut;
}

void Canvas::Awake()
{
    Fit();
}

void Canvas::OnEnable()
{
    RunningCanvases().push_back(this);
}

void Canvas::OnDisable()
{
    std::erase(RunningCanvases(), this);
}

std::uint64_t Canvas::Fingerprint() const
{
    return HashAll(m_mode, m_sortingOrder);
}

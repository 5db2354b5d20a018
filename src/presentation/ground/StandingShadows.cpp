/*
 * Counts for how many frames each suitable model has stayed unchanged, and paints the shadows of
 * those at rest through a camera of its own. LateUpdate watches the running renderers, forgets the
 * ones that dropped out, and enables the camera when the set of painted shadows has changed. Draw
 * then adds that set to the camera's list and marks the picture as up to date, which lets the next
 * LateUpdate disable the camera.
 */
#include "presentation/ground/StandingShadows.h"

#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/DrawList.h"
#include "engine/render/RenderTexture.h"
#include "presentation/ground/PaintedGround.h"

namespace
{
constexpr float kCameraHeight = 10; ///< metres
constexpr int kBeforeAllOthers = -100;
} // namespace

void StandingShadows::Create(PaintedGround& p_ground)
{
    SceneObject& object = SceneObject::Create("Shadows", &p_ground.Owner());
    object.m_layer = Layers::Index("Shadows");
    object.SetPosition(p_ground.Owner().Position() + glm::vec3(0, kCameraHeight, 0));
    object.SetLocalEuler({90, 0, 0});
    auto& shadows = object.AddComponent<StandingShadows>();
    shadows._ground = p_ground;
    shadows._shadow = Material::Create(Assets::Load<Shader>("PaintedShadow"));
    Camera& camera = object.AddComponent<Camera>();
    // LateUpdate enables the camera when there is something to paint, and gives it its target
    // then.
    camera.SetEnabled(false);
    camera.m_order = kBeforeAllOthers;
    camera.m_clearColor = {0, 0, 0, 1}; // no shadow
    camera.m_cullingMask = 1u << object.m_layer;
    camera.m_orthographic = true;
    camera.m_orthographicSize = p_ground.m_size.y * 0.5f;
    shadows._camera = camera;
}

void StandingShadows::OnDisable()
{
    // Gives the models their own shadows back, since nobody would keep the painted ones up to
    // date. A renderer that is gone leaves a null reference here.
    for (const auto& [address, standing] : _standing)
        if (standing.m_renderer)
            standing.m_renderer->m_isShadowPainted = false;
    _standing.clear();
    Renderer::OnDisable();
}

bool StandingShadows::CanStand(const ModelRenderer& p_renderer) const
{
    static const int buildings = Layers::Index("Buildings"), props = Layers::Index("Props");
    const int layer = p_renderer.Owner().m_layer;
    // A model with a pose keeps casting its own shadow, as do models on other layers.
    if ((layer != buildings && layer != props) || !p_renderer.CastsShadow() || !p_renderer.m_pose.empty())
        return false;
    const glm::vec3 place = p_renderer.Owner().Position();
    return _ground->Shows({place.x, place.z});
}

// A change sets m_rest back to 0, and each later call without one adds 1. At 20 the shadow counts
// as painted and the result is true once; after that the count stops. If a painted model then
// moves, the result is true again and m_isShadowPainted is cleared at once.
bool StandingShadows::Watch(ModelRenderer& p_renderer)
{
    Standing& standing = _standing[&p_renderer];
    const unsigned place = p_renderer.Owner().PlaceVersion();
    const bool wasPainted = standing.IsPainted();
    // A new entry has a null m_renderer and so starts here, too. Comparing the reference also
    // catches a new renderer at the address of one that is gone.
    if (standing.m_renderer.Get() != &p_renderer || standing.m_model != p_renderer.m_model || standing.m_place != place)
        standing = {p_renderer, p_renderer.m_model, place};
    else if (!wasPainted)
        ++standing.m_rest;
    standing.m_frame = _frame;
    p_renderer.m_isShadowPainted = standing.IsPainted();
    return standing.IsPainted() != wasPainted;
}

// Must run after all calls of Watch in the frame: an entry without the present _frame belongs to a
// renderer that is gone, no longer runs or can't stand any more. The picture needs painting only
// if one of these was painted.
bool StandingShadows::ForgetGone()
{
    bool wasPainted = false;
    std::erase_if(_standing,
                  [&](const auto& p_each)
                  {
                      const Standing& standing = p_each.second;
                      if (standing.m_frame == _frame)
                          return false;
                      wasPainted |= standing.IsPainted();
                      if (standing.m_renderer)
                          standing.m_renderer->m_isShadowPainted = false;
                      return true;
                  });
    return wasPainted;
}

void StandingShadows::LateUpdate()
{
    // While the ground is unseen, _frame and the rest counts stand still, so no entry is
    // forgotten.
    if (!_ground || !_ground->WasSeen())
        return;
    ++_frame;
    bool isChanged = false;
    // The operator |= evaluates its right side even after a change was found. With a short
    // circuit, the remaining models would keep an old m_frame, and ForgetGone would drop them.
    for (const auto& each : Renderer::Running())
        if (auto* const renderer = dynamic_cast<ModelRenderer*>(each.Get()))
            isChanged |= CanStand(*renderer) && Watch(*renderer);
    isChanged |= ForgetGone();
    // After a change, _isTrue stays false until the next Draw: not every frame is drawn.
    _isTrue &= !isChanged;
    _camera->SetEnabled(!_isTrue);
    // The target is set once, at the first change, and kept for later paintings.
    if (_isTrue || _camera->Target())
        return;
    _camera->SetTarget(RenderTexture::AlphaOf(_ground->SharedMaterial()->GetTexture("_MainTex")));
}

void StandingShadows::Draw(DrawList& p_list)
{
    if (&p_list.GetCamera() != _camera.Get())
        return;
    _isTrue = true;
    std::vector<glm::mat4> places;
    for (const auto& [address, standing] : _standing)
        if (standing.m_renderer && standing.IsPainted())
        {
            standing.m_model->PlaceParts(standing.m_renderer->Owner().WorldMatrix(), {}, places);
            p_list.Add(*standing.m_model->ShadowMesh(), 0, *_shadow, 0, 0, places);
        }
}

/*
 * Holds a tree of named objects that carry components and a place relative to their parent. The
 * parent's child list or the World's root list keeps an object alive; a change of parent goes
 * through Detach, then Attach, then Life, which refreshes what is active. Setting a local place
 * marks world matrices as outdated, here and down the tree. WorldMatrix() rebuilds one on demand,
 * after those of its parents.
 */
#include "engine/object/SceneObject.h"

#include "engine/object/Component.h"
#include "engine/object/Life.h"
#include "engine/object/World.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/norm.hpp>

glm::quat FromEuler(const glm::vec3& p_degrees)
{
    const glm::vec3 angle = glm::radians(p_degrees);
    return glm::angleAxis(angle.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angle.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(angle.z, glm::vec3(0, 0, 1));
}

// Reads the angles from the turned axes, so it needs a rotation of unit length. Forward (0, 0, 1)
// pitched by 30 degrees has y = -0.5, and asin(0.5) gives the 30 back.
glm::vec3 ToEuler(const glm::quat& p_rotation)
{
    const glm::vec3 right = p_rotation * glm::vec3(1, 0, 0);
    const glm::vec3 up = p_rotation * glm::vec3(0, 1, 0);
    const glm::vec3 forward = p_rotation * glm::vec3(0, 0, 1);
    // Rounding can push y slightly past 1, where asin would return NaN.
    const float pitch = std::asin(std::clamp(-forward.y, -1.0f, 1.0f));
    // Looking straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
    if (std::abs(forward.y) > 0.99999f)
        return glm::degrees(glm::vec3(pitch, std::atan2(-right.z, right.x), 0));
    return glm::degrees(glm::vec3(pitch, std::atan2(forward.x, forward.z), std::atan2(right.y, up.y)));
}

glm::quat LookRotation(const glm::vec3& p_forward, const glm::vec3& p_up)
{
    if (glm::length2(p_forward) < 1e-12f)
        return {1, 0, 0, 0};
    const glm::vec3 forward = glm::normalize(p_forward);
    glm::vec3 right = glm::cross(p_up, forward);
    // Up and forward are parallel here, so another up vector stands in. For forward (0, 1, 0) it
    // is (0, 0, -1), which makes right (1, 0, 0).
    if (glm::length2(right) < 1e-12f)
        right = glm::cross(std::abs(forward.y) > 0.9f ? glm::vec3(0, 0, forward.y > 0 ? -1 : 1) : glm::vec3(0, 1, 0), forward);
    right = glm::normalize(right);
    return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

namespace
{
/// Divides by a scale. An axis with scale 0, as in a popup that grows from nothing, counts as unscaled.
glm::vec3 Unscale(const glm::vec3& p_vector, const glm::vec3& p_scale)
{
    // lessThan picks the divisor for each axis on its own: (4, 4, 4) by scale (2, 0, 1) gives (2,
    // 4, 4).
    return p_vector / glm::mix(p_scale, glm::vec3(1), glm::lessThan(glm::abs(p_scale), glm::vec3(1e-6f)));
}
} // namespace

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::Create(std::string_view p_name, SceneObject* p_parent)
{
    const auto object = std::make_shared<SceneObject>();
    object->_name = p_name;
    object->Attach(p_parent, World::Exists() ? World::Current()._activeSceneNumber : -1);
    // Activity depends on the parents and the scene, so it is worked out after Attach.
    if (World::Exists())
        World::Current().GetLife().RefreshActive(*object);
    return *object;
}

std::string SceneObject::Path() const
{
    return _parent ? _parent->Path() + "/" + _name : _name;
}

void SceneObject::SetActive(bool p_active)
{
    if (_activeSelf == p_active)
        return;
    _activeSelf = p_active;
    if (World::Exists())
        World::Current().GetLife().RefreshActive(*this);
}

std::vector<std::shared_ptr<SceneObject>>& SceneObject::Siblings() const
{
    return _parent ? _parent->_children : World::Current()._roots;
}

void SceneObject::Attach(SceneObject* p_parent, int p_scene)
{
    _parent = p_parent;
    // Only a root stores its scene number; for a child, Root()._scene tells it.
    _scene = p_parent ? -1 : p_scene;
    if (_parent || _scene >= 0)
        Siblings().push_back(Share(*this));
    // Without this, an object that joins a destroyed parent, or that is moved after its own destruction, might never be removed.
    if (_parent && _parent->IsDestroyed() && World::Exists())
        World::Current().GetLife().RemoveLater(*_parent);
    else if (IsDestroyed() && World::Exists())
        World::Current().GetLife().RemoveLater(*this);
    TouchPlace();
}

void SceneObject::Detach()
{
    // Without parent and scene the object is in no list. Otherwise _parent and _scene keep their
    // old values until Attach replaces them.
    if (!_parent && _scene < 0)
        return;
    auto& siblings = Siblings();
    const auto found = std::find_if(siblings.begin(), siblings.end(), [this](const auto& p_each) { return p_each.get() == this; });
    if (found != siblings.end())
        siblings.erase(found);
}

void SceneObject::SetParent(SceneObject* p_parent, bool p_keepWorldPlace)
{
    assert(!p_parent || !p_parent->IsChildOf(*this));
    if (p_parent == _parent && (_parent || _scene >= 0))
        return;
    // Detach drops the list's pointer, which may be the last one; this one keeps the object alive
    // until Attach.
    const auto kept = Share(*this);
    // The world place is read under the old parent, as Attach changes what the local values mean.
    const glm::vec3 position = Position();
    const glm::quat rotation = Rotation();
    const glm::vec3 scale = WorldScale();
    const int scene = Root()._scene;
    Detach();
    // A child that becomes a root stays in the scene of its former tree. With a parent, Attach
    // ignores this number.
    Attach(p_parent, scene >= 0 ? scene : World::Current()._activeSceneNumber);
    if (p_keepWorldPlace)
    {
        SetPosition(position);
        SetRotation(rotation);
        SetLocalScale(p_parent ? Unscale(scale, p_parent->WorldScale()) : scale);
    }
    World::Current().GetLife().RefreshActive(*this);
}

std::size_t SceneObject::SiblingIndex() const
{
    const auto& siblings = Siblings();
    return static_cast<std::size_t>(
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& p_each) { return p_each.get() == this; }) - siblings.begin());
}

// p_index counts without the object itself: in A, B, C, moving A to 1 gives B, A, C. Larger
// numbers put it last.
void SceneObject::SetSiblingIndex(std::size_t p_index)
{
    if (!_parent && _scene < 0)
        return; // without parent and scene it has no siblings
    const auto kept = Share(*this);
    auto& siblings = Siblings();
    Detach();
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(p_index, siblings.size())), kept);
}

bool SceneObject::IsChildOf(const SceneObject& p_other) const
{
    const SceneObject* object = this;
    while (object && object != &p_other)
        object = object->_parent;
    return object != nullptr;
}

SceneObject& SceneObject::Root()
{
    SceneObject* object = this;
    while (object->_parent)
        object = object->_parent;
    return *object;
}

// Takes one name off the path per turn. A leading slash starts at the root without naming it, so
// "/Panel" is a child of the root. ".." at a root gives null, and an empty path gives the starting
// object.
SceneObject* SceneObject::Find(std::string_view p_path)
{
    SceneObject* object = this;
    if (p_path.starts_with('/'))
    {
        object = &Root();
        p_path.remove_prefix(1);
    }
    while (object && !p_path.empty())
    {
        const auto slash = p_path.find('/');
        const std::string_view name = p_path.substr(0, slash);
        p_path = slash == std::string_view::npos ? std::string_view() : p_path.substr(slash + 1);
        if (name == "..")
        {
            object = object->_parent;
            continue;
        }
        const auto found = std::find_if(object->_children.begin(), object->_children.end(),
                                        [&](const auto& p_child) { return p_child->_name == name && object->Shows(*p_child); });
        object = found == object->_children.end() ? nullptr : found->get();
    }
    return object;
}

Component& SceneObject::AddComponent(const std::type_info& p_class)
{
    return AddComponent(Type::Get(p_class));
}

Component& SceneObject::AddComponent(const Type& p_type)
{
    assert(p_type.m_isComponent && p_type.m_create);
    const auto component = std::static_pointer_cast<Component>(p_type.m_create());
    component->_owner = this;
    component->_type = &p_type;
    _components.push_back(component);
    if (_active || IsDestroyed())
        World::Current().GetLife().Added(*component);
    return *component;
}

bool SceneObject::SendMessage(std::string_view p_operation, std::span<const Value> p_arguments)
{
    bool heard = false;
    // An operation may add or remove components, so the loop runs over a copy that also keeps them
    // alive.
    const auto components = _components;
    // Call stands left of ||, so it runs even after another component has answered.
    for (const auto& component : components)
        if (component->GetType().FindOperation(p_operation, static_cast<int>(p_arguments.size())))
            heard = component->Call(p_operation, p_arguments) || heard;
    return heard;
}

void SceneObject::SetLocalPosition(const glm::vec3& p_position)
{
    _position = p_position;
    TouchPlace();
}

void SceneObject::SetLocalRotation(const glm::quat& p_rotation)
{
    _rotation = p_rotation;
    TouchPlace();
}

void SceneObject::SetLocalScale(const glm::vec3& p_scale)
{
    _scale = p_scale;
    TouchPlace();
}

glm::quat SceneObject::Rotation() const
{
    return _parent ? _parent->Rotation() * _rotation : _rotation;
}

glm::vec3 SceneObject::WorldScale() const
{
    return _parent ? _parent->WorldScale() * _scale : _scale;
}

void SceneObject::SetPosition(const glm::vec3& p_position)
{
    SetLocalPosition(_parent ? _parent->ToLocal(p_position) : p_position);
}

void SceneObject::SetRotation(const glm::quat& p_rotation)
{
    SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * p_rotation : p_rotation);
}

void SceneObject::TouchPlace()
{
    // Several changes before the next WorldMatrix() touch the children at most once.
    if (_worldDirty)
        return;
    // When an object is marked, everything below it is marked too. WorldMatrix() keeps this true
    // by clearing the parents' marks first; the early return above relies on it.
    _worldDirty = true;
    for (const auto& child : _children)
        child->TouchPlace();
}

const glm::mat4& SceneObject::WorldMatrix() const
{
    if (_worldDirty)
    {
        glm::mat4 local = glm::mat4_cast(_rotation);
        local[0] *= _scale.x;
        local[1] *= _scale.y;
        local[2] *= _scale.z;
        local[3] = glm::vec4(_position, 1);
        // A child at x = 3 under an unturned parent at x = 1 with scale 2 lands at 1 + 2 * 3 = 7.
        _world = _parent ? _parent->WorldMatrix() * local : local;
        _worldDirty = false;
        ++_placeVersion;
    }
    return _world;
}

unsigned SceneObject::PlaceVersion() const
{
    WorldMatrix();
    return _placeVersion;
}

glm::vec3 SceneObject::ToWorld(const glm::vec3& p_localPoint) const
{
    return glm::vec3(WorldMatrix() * glm::vec4(p_localPoint, 1));
}

glm::vec3 SceneObject::ToLocal(const glm::vec3& p_worldPoint) const
{
    // Undoes the parents' places first, then this object's position, rotation and scale. Unlike a
    // matrix inverse, this also gives a result for a scale of 0.
    const glm::vec3 point = _parent ? _parent->ToLocal(p_worldPoint) : p_worldPoint;
    return Unscale(glm::inverse(_rotation) * (point - _position), _scale);
}

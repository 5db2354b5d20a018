#pragma once
// A thing in a scene: a name, a place, components and children. Templates are the same trees, only never awake.
//
// Code makes one with Create or Instantiate and ends it with Destroy (World.h). The parent, or the scene for a root, owns it; store a Ref.
// y is up, x right, z forward; Euler angles are degrees: yaw outermost, then pitch, then roll.
#include "engine/object/Object.h"
#include "engine/object/Value.h"

#include <boost/describe/class.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

class Component;
class Type;

/// Converts Euler angles (pitch, yaw and roll in degrees) to a rotation, and back.
glm::quat FromEuler(const glm::vec3& p_degrees);
glm::vec3 ToEuler(const glm::quat& p_rotation);
/// The rotation that looks along p_forward; no rotation for a zero vector.
glm::quat LookRotation(const glm::vec3& p_forward, const glm::vec3& p_up = {0, 1, 0});

class SceneObject final : public Object
{
public:
    /// Creates an active object: a child of p_parent, or a root of the active scene. Inside an inactive parent it does not wake.
    static SceneObject& Create(std::string_view p_name, SceneObject* p_parent = nullptr);
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string_view p_name) { _name = p_name; }
    /// The names from the root down: "Canvas/Panel/Label".
    std::string Path() const;

    bool IsLinkedByValues() const override { return true; }

    std::string m_tag;
    int m_layer = 0; ///< 0 to 31, see Layers in World.h

    // --- Activity ---
    bool IsActiveSelf() const { return _activeSelf; }
    /// Whether the object and all its parents are active and it belongs to a scene.
    bool IsActive() const { return _active; }
    void SetActive(bool p_active);

    // --- Tree ---
    SceneObject* Parent() const { return _parent; }
    /// Moves the object under p_parent (null: to the roots). It keeps its place in the world, or without p_keepWorldPlace its local one.
    void SetParent(SceneObject* p_parent, bool p_keepWorldPlace = true);
    std::size_t ChildCount() const { return _children.size(); }
    SceneObject& ChildAt(std::size_t p_index) const { return *_children[p_index]; }
    /// A copy of the list, for loops that may change the children.
    std::vector<std::shared_ptr<SceneObject>> Children() const { return _children; }
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t p_index);
    bool IsChildOf(const SceneObject& p_other) const; ///< also true for the object itself
    /// The object at a path from here: "Label", "Panel/Label", "..", "/" for the root of this tree. Null when there is none.
    SceneObject* Find(std::string_view p_path);
    SceneObject& Root();

    // --- Components ---
    template <class T>
    T& AddComponent()
    {
        return static_cast<T&>(AddComponent(typeid(T)));
    }
    Component& AddComponent(const Type& p_type);
    /// The first component of this class or derived from it; null when there is none.
    template <class T>
    T* GetComponent() const
    {
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get()); found && Shows(*found))
                return found;
        return nullptr;
    }
    /// The first T in this object or the tree below. Inactive children count only with p_inactive.
    template <class T>
    T* GetComponentInChildren(bool p_inactive = false) const
    {
        if (T* found = GetComponent<T>())
            return found;
        for (const auto& child : _children)
            if (Shows(*child) && (p_inactive || child->_activeSelf))
                if (T* found = child->template GetComponentInChildren<T>(p_inactive))
                    return found;
        return nullptr;
    }
    template <class T>
    T* GetComponentInParent() const
    {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (T* found = object->GetComponent<T>())
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<std::shared_ptr<T>> GetComponentsInChildren(bool p_inactive = false) const
    {
        std::vector<std::shared_ptr<T>> found;
        CollectComponents(found, p_inactive);
        return found;
    }
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }

    /// Calls the operation of this name and number of arguments on every component that has it. False when none has.
    bool SendMessage(std::string_view p_operation, std::span<const Value> p_arguments = {});

    // --- Place ---
    const glm::vec3& LocalPosition() const { return _position; }
    const glm::quat& LocalRotation() const { return _rotation; }
    const glm::vec3& LocalScale() const { return _scale; }
    void SetLocalPosition(const glm::vec3& p_position);
    void SetLocalRotation(const glm::quat& p_rotation);
    void SetLocalScale(const glm::vec3& p_scale);
    glm::vec3 LocalEuler() const { return ToEuler(_rotation); }
    void SetLocalEuler(const glm::vec3& p_degrees) { SetLocalRotation(FromEuler(p_degrees)); }

    glm::vec3 Position() const { return glm::vec3(WorldMatrix()[3]); }
    glm::quat Rotation() const;
    glm::vec3 WorldScale() const; ///< exact unless a turned object stands inside an unevenly scaled one
    void SetPosition(const glm::vec3& p_position);
    void SetRotation(const glm::quat& p_rotation);
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    const glm::mat4& WorldMatrix() const;
    /// A number that changes with the world matrix, so that colliders, for instance, notice a new place.
    unsigned PlaceVersion() const;
    glm::vec3 ToWorld(const glm::vec3& p_localPoint) const;
    glm::vec3 ToLocal(const glm::vec3& p_worldPoint) const;

private:
    friend class World;
    friend class Life;
    friend class Component;
    friend class TreeCopier;
    friend class TemplateBuilder;

    Component& AddComponent(const std::type_info& p_class);
    /// Whether searches find a child or component: not a destroyed one, unless this object is destroyed, too.
    bool Shows(const Object& p_part) const { return !p_part.IsDestroyed() || IsDestroyed(); }
    template <class T>
    void CollectComponents(std::vector<std::shared_ptr<T>>& p_found, bool p_inactive) const
    {
        for (const auto& component : _components)
            if (auto found = std::dynamic_pointer_cast<T>(component); found && Shows(*found))
                p_found.push_back(std::move(found));
        for (const auto& child : _children)
            if (Shows(*child) && (p_inactive || child->_activeSelf))
                child->CollectComponents(p_found, p_inactive);
    }
    void TouchPlace();
    std::vector<std::shared_ptr<SceneObject>>& Siblings() const;
    void Attach(SceneObject* p_parent, int p_scene); ///< joins the parent's children or the roots, without waking
    void Detach();                                   ///< leaves the parent's children or the roots

    std::string _name;
    SceneObject* _parent = nullptr;
    std::vector<std::shared_ptr<SceneObject>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    SceneObject* _copy = nullptr; ///< its copy, only while the tree is copied
    glm::vec3 _position{0};
    glm::quat _rotation{1, 0, 0, 0};
    glm::vec3 _scale{1};
    mutable glm::mat4 _world{1};
    mutable bool _worldDirty = false;
    mutable unsigned _placeVersion = 1;
    int _scene = -1; ///< number of a root's scene, 0 when kept across scenes; -1 for children and outside the scenes
    bool _activeSelf = true;
    bool _active = false;

    BOOST_DESCRIBE_CLASS(SceneObject, (), (), (), ())
};

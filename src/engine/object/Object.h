#pragma once
// The root of everything that others hold links to: scene objects, components, assets, model objects.
//
// Objects live in shared ownership (std::make_shared) and carry a destroyed flag. Owners hold a shared_ptr;
// everybody else stores a Ref, which reads null from the moment the object is destroyed, although its memory
// may live on while somebody still holds it or runs its code. Main thread only.
#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>

class Object : public std::enable_shared_from_this<Object>
{
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() = default;

    bool IsDestroyed() const { return _destroyed; }

    /// Whether a Value only links to this object instead of keeping it alive. True for objects with an owner (scene objects, units...),
    /// which script contexts must not keep; false for assets and plain data.
    virtual bool IsLinkedByValues() const { return false; }

private:
    friend class Life;
    bool _destroyed = false;
};

/// The shared pointer of an object that already has one, as a pointer to T.
template <class T>
std::shared_ptr<T> Share(T& p_object)
{
    return std::static_pointer_cast<T>(p_object.shared_from_this());
}

/// A weak link to an object. T may be incomplete where the Ref is only declared.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* p_object)
    {
        if (p_object)
        {
            _life = p_object->weak_from_this();
            _object = p_object;
            _target = p_object;
        }
    }
    Ref(T& p_object) : Ref(&p_object) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const std::shared_ptr<U>& p_object) : Ref(static_cast<T*>(p_object.get()))
    {
    }
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& p_other) : Ref(static_cast<T*>(p_other.Get()))
    {
    }

    T* Get() const { return _life.expired() || _object->IsDestroyed() ? nullptr : _target; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    /// Keeps the memory, for code during which the object may be destroyed. Null when it already is.
    std::shared_ptr<T> Lock() const
    {
        T* const target = Get();
        return target ? std::shared_ptr<T>(_life.lock(), target) : nullptr;
    }

    /// The link's identity, also after the object was destroyed: for keys of maps and for removal from lists.
    const void* Identity() const { return _object; }

    friend bool operator==(const Ref& p_left, const Ref& p_right) { return p_left.Get() == p_right.Get(); }
    friend bool operator==(const Ref& p_left, const T* p_right) { return p_left.Get() == p_right; }
    friend bool operator==(const Ref& p_left, std::nullptr_t) { return p_left.Get() == nullptr; }

private:
    std::weak_ptr<const Object> _life;
    const Object* _object = nullptr;
    T* _target = nullptr;
};

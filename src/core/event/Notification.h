#pragma once
// What the NotificationCenter delivers: a name, the sender, and named parameters.
#include "engine/object/Value.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel
{
/// Values by name. All receivers share one object, and sequences pass it on to their steps.
class NotificationParameter : public Object
{
public:
    /// Parameters from alternating keys and values: Set({"hero", hero, "squad", squad}). Throws when a key is no text, has no value or
    /// is there twice.
    static std::shared_ptr<NotificationParameter> Set(const std::vector<Value>& p_parameters);

    /// Throws when the key is taken.
    void Add(std::string_view p_key, Value p_value);
    /// Replaces an earlier value.
    void Put(std::string_view p_key, Value p_value) { _data.Set(p_key, std::move(p_value)); }
    /// None for a missing key.
    const Value& operator[](std::string_view p_key) const;

    /// The value when it is exactly of this kind, or an object of this class (as a shared pointer); else T() or null.
    template <class T>
    auto GetValue(std::string_view p_key) const
    {
        const Value& value = (*this)[p_key];
        if constexpr (std::derived_from<T, Object>)
            return value.As<T>();
        else
        {
            const T* found = value.TryGet<T>();
            return found ? *found : T();
        }
    }

private:
    Dictionary _data;
};

struct Notification
{
    std::string Name;
    std::shared_ptr<NotificationParameter> Parameters; ///< never null when it is delivered
    Ref<Object> Sender;                                ///< may be null
};
} // namespace Quorvel

#pragma once
// What the services of the device and of other companies share: there is one of each, and tests can put another in its place.
#include <memory>
#include <utility>

/// Service is the class that derives from this one. Its MakeOwn creates the object, unless Use has set one.
template <class Service>
class OutsideService
{
public:
    static Service& Current()
    {
        if (!_current)
            _current = Service::MakeOwn();
        return *_current;
    }
    /// For tests: replaces the service. With null, the next Current() makes a new one.
    static void Use(std::shared_ptr<Service> p_service) { _current = std::move(p_service); }

private:
    static inline std::shared_ptr<Service> _current;
};

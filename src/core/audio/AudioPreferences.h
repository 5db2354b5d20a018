#pragma once
// An on/off switch and a volume, stored in the player's preferences, with handlers for their changes.
//
// For the ClipManagers of this folder. The game's own sound has its switches in AudioGlobalEmitter.
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace Quorvel
{
class AudioPreferences
{
public:
    /// Functions called with the new value. An owner must remove its own before it is destroyed.
    template <class T>
    class Handlers
    {
    public:
        void Add(const void* p_owner, std::function<void(T)> p_handler) { _handlers.emplace_back(p_owner, std::move(p_handler)); }
        void Remove(const void* p_owner)
        {
            std::erase_if(_handlers, [&](const auto& p_each) { return p_each.first == p_owner; });
        }
        void Run(T p_value) const
        {
            for (const auto& [owner, handler] : std::vector(_handlers))
                handler(p_value);
        }

    private:
        std::vector<std::pair<const void*, std::function<void(T)>>> _handlers;
    };
    Handlers<bool> OnAudioActivationEvent;
    Handlers<float> OnAudioVolumeChangedEvent;

    AudioPreferences(const std::string& p_activeAudioKey, const std::string& p_volumeAudioKey);
    /// Reads the values stored under these keys. Stores the missing ones: on, and full volume.
    void Initialize(const std::string& p_activeAudioKey, const std::string& p_volumeAudioKey);

    bool IsAudioActive() const { return _isAudioActive; }
    void SetIsAudioActive(bool p_isActive);
    float AudioVolume() const { return _audioVolume; }
    /// 0 to 1. Volume 0 also turns the switch off, and the next higher volume turns it on again.
    void SetAudioVolume(float p_volume);

private:
    std::string m_activeAudioKey, m_volumeAudioKey;
    bool _isAudioActive = true;
    float _audioVolume = 1;
};
} // namespace Quorvel

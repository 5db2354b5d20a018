#pragma once
// A switch and a volume that the player's preferences keep, and those who want to hear of their changes.
//
// For the clip players of this folder. The game's own sound has its switches in AudioGlobalEmitter.
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace Quorvel
{
class AudioPreferences
{
public:
    /// Each is called with the new value. The owner must withdraw it before he goes.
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
    /// Reads what is stored under these keys; on, and full volume, when there is nothing.
    void Initialize(const std::string& p_activeAudioKey, const std::string& p_volumeAudioKey);

    bool IsAudioActive() const { return _isAudioActive; }
    void SetIsAudioActive(bool p_isActive);
    float AudioVolume() const { return _audioVolume; }
    /// 0 to 1. Silence turns the switch off, a volume after silence turns it on again.
    void SetAudioVolume(float p_volume);

private:
    std::string m_activeAudioKey, m_volumeAudioKey;
    bool _isAudioActive = true;
    float _audioVolume = 1;
};
} // namespace Quorvel

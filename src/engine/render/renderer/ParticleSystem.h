#pragma once
// Many small pictures that fly up, fall and fade: dust, sparks, confetti. They stay in the world when their object moves on, unless
// m_follow is set. They fly along the object's upward axis, and its scale applies to their size and speed.
//
// Nothing in the game may depend on them: they use random numbers of their own. Systems that look alike aren't sorted by distance:
// m_sortingOrder decides which lie on top.
#include "engine/render/renderer/Renderer.h"

#include <glm/vec2.hpp>
#include <optional>
#include <random>
#include <vector>

class Mesh;

class ParticleSystem final : public Renderer
{
public:
    bool m_playOnEnable = true;
    bool m_loop = true;
    float m_delay = 0;    ///< seconds before the first particles
    float m_duration = 1; ///< seconds in which particles are made; then it starts again (m_loop) or ends
    float m_rate = 10;    ///< new particles per second
    float m_perMetre = 0; ///< additional particles for each metre that the object moves
    int m_burst = 0;      ///< particles made at once, at the start of each duration
    int m_maximum = 200;

    glm::vec2 m_lifetime{1, 1}; ///< seconds; all pairs are minimum and maximum
    glm::vec2 m_speed{1, 2};
    glm::vec2 m_size{0.1f, 0.2f};
    float m_grow = 0;    ///< part of the life in which they grow from nothing to their size
    float m_hold = 0;    ///< part of the life after which they begin to change to m_endSize and m_endColor
    float m_endSize = 1; ///< last size, as a multiple of m_size
    float m_radius = 0;  ///< radius of the disc in which they start
    float m_spread = 25; ///< degrees by which they leave the axis at most
    float m_gravity = 0; ///< metres per second, each second, downwards
    float m_drag = 0;    ///< how fast they slow down; 1 leaves about a third of the speed after a second
    float m_spin = 0;    ///< degrees per second at most, either way; above 0, they start at any angle
    float m_stretch = 0; ///< above 0: they point along their flight, longer by this share for each metre per second
    bool m_flat = false; ///< they lie flat instead of facing the camera
    bool m_follow = false;
    float m_towardsEye = 0; ///< metres by which they are nearer to the camera, so that the object itself doesn't cover them
    Color m_startColor, m_endColor{1, 1, 1, 0};

    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    void Draw(DrawList& p_list) override;

    void Play();
    void Stop() { _playing = false; } ///< makes no more particles; the existing ones fly on
    void Clear() { _particles.clear(); }
    bool IsPlaying() const { return _playing; }
    /// Whether it still makes particles or has some in the air.
    bool IsAlive() const { return _playing || !_particles.empty(); }
    void Emit(int p_count);
    std::size_t Count() const { return _particles.size(); }

private:
    struct Particle
    {
        glm::vec3 m_position, m_speed;
        float m_age, m_lifetime, m_size, m_angle, m_spin;
    };
    float Random(float p_from, float p_to);
    float Random(const glm::vec2& p_range) { return Random(p_range.x, p_range.y); }
    void MakeNew(float p_seconds);
    /// Metres that the object moved since the last frame; 0 when it was put somewhere else.
    float Way();
    glm::vec3 Origin() const;
    void AddPicture(const Particle& p_particle, const SceneObject& p_eye, Mesh& p_mesh) const;

    static inline unsigned _lastSeed = 0; ///< counts up, so that no two systems look the same

    std::vector<Particle> _particles;
    std::minstd_rand _random{++_lastSeed};
    float _time = 0;                 ///< seconds since the duration began; below 0 during m_delay
    float _owed = 0;                 ///< fraction of a particle that is due
    std::optional<glm::vec3> _place; ///< the object's place in the last frame
    bool _playing = false;
    bool _isBurstDue = false;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer),
                         (m_playOnEnable, m_loop, m_delay, m_duration, m_rate, m_perMetre, m_burst, m_maximum, m_lifetime, m_speed, m_size,
                          m_grow, m_hold, m_endSize, m_radius, m_spread, m_gravity, m_drag, m_spin, m_stretch, m_flat, m_follow,
                          m_towardsEye, m_startColor, m_endColor, Play, Stop, Clear),
                         (), ())
};

#pragma once
// Many small pictures that fly up, fall and fade: dust, sparks, confetti. They live in the world: an object that moves on
// leaves them behind. They fly along the object's upward axis.
//
// Nothing in the game may depend on them: their chance is their own.
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

#include <glm/vec2.hpp>
#include <random>
#include <vector>

class ParticleSystem final : public Renderer
{
public:
    bool m_playOnEnable = true;
    bool m_loop = true;
    float m_duration = 1; ///< seconds of making new ones; then again from the start, or the end
    float m_rate = 10;    ///< new ones in a second
    int m_burst = 0;      ///< new ones at once, at the start of each duration
    int m_maximum = 200;

    glm::vec2 m_lifetime{1, 1}; ///< seconds; all pairs are the least and the most
    glm::vec2 m_speed{1, 2};
    glm::vec2 m_size{0.1f, 0.2f};
    float m_endSize = 1; ///< compared to the first size
    float m_radius = 0;  ///< of the disc in which they start
    float m_spread = 25; ///< degrees by which they leave the axis at most
    float m_gravity = 0; ///< metres per second, each second, downwards
    float m_spin = 0;    ///< degrees in a second, either way, at most
    Color m_startColor, m_endColor{1, 1, 1, 0};

    void OnEnable() override;
    void LateUpdate() override;
    void Draw(DrawList& p_list) override;

    void Play();
    void Stop() { _playing = false; } ///< makes no new ones; those that fly, fly on
    void Clear() { _particles.clear(); }
    bool IsPlaying() const { return _playing; }
    /// Makes new ones or still has some in the air.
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

    std::vector<Particle> _particles;
    Mesh _mesh;
    std::minstd_rand _random;
    float _time = 0; ///< since the duration began
    float _owed = 0; ///< part of a particle that is due
    bool _playing = false;

    BOOST_DESCRIBE_CLASS(ParticleSystem, (Renderer),
                         (m_playOnEnable, m_loop, m_duration, m_rate, m_burst, m_maximum, m_lifetime, m_speed, m_size, m_endSize, m_radius,
                          m_spread, m_gravity, m_spin, m_startColor, m_endColor, Play, Stop, Clear),
                         (), ())
};

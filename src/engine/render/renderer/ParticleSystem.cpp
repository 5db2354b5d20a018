/*
 * Simulates particles and turns each into a quad when a camera draws. LateUpdate moves and ages
 * the existing ones, drops the expired and then lets MakeNew emit, so new particles are first
 * drawn where they start. Positions are relative to Origin(): Emit subtracts it and Draw adds it
 * back, so switching m_follow while particles fly makes them jump. Play only arms the burst;
 * MakeNew releases it once the delay is over.
 */
#include "engine/render/renderer/ParticleSystem.h"

#include "engine/content/Assets.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>
#include <utility>

namespace
{
constexpr float kFarthest = 4; ///< metres in one frame; beyond, the object was put somewhere else

/// A soft white dot, for systems without a material of their own.
const std::shared_ptr<Material>& DotMaterial()
{
    static const std::shared_ptr<Material> material = []
    {
        constexpr int size = 32;
        std::vector<std::uint8_t> pixels(size * size);
        for (int i = 0; i < size * size; ++i)
        {
            // Takes the pixel's centre to a range of -1 to 1: column 0 becomes 0.5 / 16 - 1, about
            // -0.97.
            const glm::vec2 place = (glm::vec2(i % size, i / size) + 0.5f) / (size * 0.5f) - 1.0f;
            // Opaque up to 0.6 of the radius, where (1 - 0.6) * 2.5 reaches 1, then fading evenly
            // to nothing at the rim.
            pixels[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(255 * std::clamp((1 - glm::length(place)) * 2.5f, 0.0f, 1.0f));
        }
        auto dot = Material::Create(Assets::Load<Shader>("Unlit"), Blend::Transparent);
        dot->SetTexture("_MainTex", Texture::Create(size, size, Texture::Format::Alpha, pixels.data()));
        return dot;
    }();
    return material;
}
} // namespace

void ParticleSystem::OnEnable()
{
    Renderer::OnEnable();
    if (m_playOnEnable)
        Play();
}

void ParticleSystem::OnDisable()
{
    // A pooled object reappears in another place.
    Clear();
    // Without this, Play would return early at the next OnEnable, because _playing would still be
    // set.
    Stop();
    Renderer::OnDisable();
}

void ParticleSystem::Play()
{
    if (_playing)
        return;
    _playing = true;
    // The delay is time below zero, which MakeNew counts up.
    _time = -m_delay;
    _owed = 0;
    // With no earlier place, the first Way() gives 0 instead of the distance from where the object
    // last played.
    _place.reset();
    // No burst yet: the code that creates the object still moves it to its place.
    _isBurstDue = true;
}

float ParticleSystem::Random(float p_from, float p_to)
{
    return p_from + (p_to - p_from) * std::uniform_real_distribution<float>(0, 1)(_random);
}

/// The origin of the particles' positions.
glm::vec3 ParticleSystem::Origin() const
{
    return m_follow ? Owner().Position() : glm::vec3(0);
}

void ParticleSystem::Emit(int p_count)
{
    const glm::quat rotation = Owner().Rotation();
    const float scale = Owner().WorldScale().x;
    const glm::vec3 middle = Owner().Position() - Origin();
    // At m_maximum the rest of the request is dropped, not made up for later: MakeNew has already
    // taken it off _owed.
    for (int i = 0; i < p_count && static_cast<int>(_particles.size()) < m_maximum; ++i)
    {
        const float around = Random(0, glm::two_pi<float>()), tilt = glm::radians(Random(0, m_spread));
        const glm::vec3 outwards(std::cos(around), 0, std::sin(around));
        // A tilt of 0 flies straight along the axis, 90 degrees straight outwards. The start below
        // uses the same outward direction, so the particles spread as a cone and don't cross the
        // middle.
        const glm::vec3 direction = outwards * std::sin(tilt) + glm::vec3(0, std::cos(tilt), 0);
        // The root spreads them evenly over the disc's area; without it they would crowd in the
        // middle. A random 0.25 lands at half the radius, which encloses a quarter of the area.
        const glm::vec3 start = middle + rotation * (outwards * (m_radius * scale * std::sqrt(Random(0, 1))));
        const float speed = Random(m_speed) * scale, spin = Random(-m_spin, m_spin);
        const float angle = m_spin > 0 ? Random(0, 360) : 0;
        // The least lifetime of 0.01 keeps AddPicture from dividing by zero.
        _particles.push_back(
            {start, rotation * direction * speed, 0, std::max(Random(m_lifetime), 0.01f), Random(m_size) * scale, angle, spin});
    }
}

float ParticleSystem::Way()
{
    const glm::vec3 place = Owner().Position();
    // Stores the new place and measures from the old one in a single step, so a second call in the
    // same frame would give 0.
    const float way = glm::distance(std::exchange(_place, place).value_or(place), place);
    return way < kFarthest ? way : 0;
}

void ParticleSystem::MakeNew(float p_seconds)
{
    _time += p_seconds;
    // Time spent waiting earns no particles, and Way() isn't called, so movement during the delay
    // doesn't count either.
    if (_time < 0)
        return;
    if (std::exchange(_isBurstDue, false))
        Emit(m_burst);
    // Fractions carry over between frames: at a rate of 10 and 0.016 seconds, each frame adds
    // 0.16; the seventh reaches 1.12, emits one particle and keeps 0.12.
    _owed += m_rate * p_seconds + (m_perMetre > 0 ? m_perMetre * Way() : 0);
    const auto due = static_cast<int>(_owed);
    _owed -= static_cast<float>(due);
    Emit(due);
    if (_time < m_duration)
        return;
    _time = 0;
    // A loop arms the burst for the next frame. Without one, both flags go off, so a duration of 0
    // gives a single burst plus one frame's share of the rate.
    _playing = _isBurstDue = m_loop;
}

void ParticleSystem::LateUpdate()
{
    // The exponential makes drag independent of the frame rate: two frames of 0.01 seconds slow a
    // particle as much as one of 0.02.
    const float seconds = Clock::Current().DeltaTime(), kept = std::exp(-m_drag * seconds);
    const float fall = m_gravity == 0 ? 0 : m_gravity * Owner().WorldScale().x * seconds;
    for (Particle& particle : _particles)
    {
        particle.m_age += seconds;
        particle.m_speed.y -= fall;
        particle.m_speed *= kept;
        particle.m_position += particle.m_speed * seconds;
        particle.m_angle += particle.m_spin * seconds;
    }
    // Comes before MakeNew, so that the expired make room below m_maximum.
    std::erase_if(_particles, [](const Particle& p_each) { return p_each.m_age >= p_each.m_lifetime; });
    if (_playing)
        MakeNew(seconds);
}

void ParticleSystem::Draw(DrawList& p_list)
{
    if (_particles.empty())
        return;
    if (m_materials.empty())
        SetMaterial(DotMaterial());
    glm::vec3 low = _particles[0].m_position, high = low;
    for (const Particle& particle : _particles)
    {
        low = glm::min(low, particle.m_position);
        high = glm::max(high, particle.m_position);
    }
    // The box encloses only the centres, so the sphere around it is widened by the largest size a
    // particle can grow to.
    const float largest = m_size.y * std::max(m_endSize, 1.0f) * Owner().WorldScale().x;
    if (!p_list.Sees(Origin() + (low + high) * 0.5f, glm::distance(low, high) * 0.5f + largest))
        return;
    Mesh& mesh = p_list.SharedMesh(*this);
    for (const Particle& particle : _particles)
        AddPicture(particle, p_list.GetCamera().Owner(), mesh);
}

void ParticleSystem::AddPicture(const Particle& p_particle, const SceneObject& p_eye, Mesh& p_mesh) const
{
    const float age = p_particle.m_age / p_particle.m_lifetime;
    // Stays 0 until m_hold, then runs to 1 at the end of life: with m_hold 0.5, an age of 0.75
    // gives 0.5. The lower limit avoids a division by zero when m_hold is 1.
    const float progress = std::clamp((age - m_hold) / std::max(1 - m_hold, 0.001f), 0.0f, 1.0f);
    const float grown = m_grow > 0 ? std::min(age / m_grow, 1.0f) : 1;
    const float half = p_particle.m_size * grown * (1 + (m_endSize - 1) * progress) * 0.5f;

    glm::vec3 right = m_flat ? glm::vec3(1, 0, 0) : p_eye.Right(), up = m_flat ? glm::vec3(0, 0, 1) : p_eye.Up();
    float length = half;
    // Only the part of the flight that lies in the picture's plane counts. A particle flying
    // straight at the camera has none and stays square.
    if (const glm::vec2 way(glm::dot(p_particle.m_speed, right), glm::dot(p_particle.m_speed, up)); m_stretch > 0 && way != glm::vec2(0))
    {
        const float speed = glm::length(way);
        const glm::vec3 along = (right * way.x + up * way.y) / speed;
        // Turned together with up, so the two stay perpendicular; a flight straight along up
        // leaves both unchanged.
        right = (right * way.y - up * way.x) / speed;
        up = along;
        // With m_stretch 0.5 at 2 metres per second, the length doubles.
        length += half * m_stretch * speed;
    }
    const float angle = glm::radians(p_particle.m_angle);
    const glm::vec3 x = (right * std::cos(angle) + up * std::sin(angle)) * half;
    const glm::vec3 y = (up * std::cos(angle) - right * std::sin(angle)) * length;

    static constexpr std::array<glm::vec2, 4> uvs = {glm::vec2(0, 1), glm::vec2(0, 0), glm::vec2(1, 1), glm::vec2(1, 0)};
    const glm::vec3 middle = Origin() + p_particle.m_position - p_eye.Forward() * m_towardsEye;
    // Two pairs, left then right, each from bottom to top: the order in which Ribbon also hands
    // its vertices to AddBand. The uvs match it, with v = 0 at the top.
    const std::array<glm::vec3, 4> corners = {middle - x - y, middle - x + y, middle + x - y, middle + x + y};
    std::array<Color, 4> colors;
    colors.fill(Mix(m_startColor, m_endColor, progress));
    p_mesh.AddBand(corners, uvs, colors);
}

/*
 * Simulates particles in world space and draws them as squares that face the camera. Play starts a
 * duration with a burst. LateUpdate then moves the living, removes the old and lets MakeNew emit
 * what the rate has made due. Draw rebuilds one mesh from the whole list, with size and colour
 * taken from each particle's age.
 */
#include "engine/render/ParticleSystem.h"

#include "engine/content/Assets.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

namespace
{
/// A soft white dot, for systems without a material of their own.
const std::shared_ptr<Material>& DotMaterial()
{
    static const std::shared_ptr<Material> material = []
    {
        constexpr int size = 32;
        std::vector<std::uint8_t> pixels(size * size);
        for (int i = 0; i < size * size; ++i)
        {
            // Takes the pixel's centre to the range -1 to 1: column 0 gives 0.5 / 16 - 1 =
            // -0.96875, and column 31 the same with a plus.
            const glm::vec2 place = (glm::vec2(i % size, i / size) + 0.5f) / (size * 0.5f) - 1.0f;
            // Opaque up to 0.6 of the radius, then fading to nothing at the rim: at 0.8 it is 0.2
            // * 2.5 = 0.5, stored as 127.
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

void ParticleSystem::Play()
{
    // A running system keeps its time and gives no second burst, also when it is enabled again
    // while still playing.
    if (_playing)
        return;
    _playing = true;
    _time = _owed = 0;
    Emit(m_burst);
}

float ParticleSystem::Random(float p_from, float p_to)
{
    return p_from + (p_to - p_from) * std::uniform_real_distribution<float>(0, 1)(_random);
}

// Makes up to p_count particles and silently drops those beyond m_maximum. Position and rotation
// are taken from the object now, and later moves don't affect them.
void ParticleSystem::Emit(int p_count)
{
    const glm::quat rotation = Owner().Rotation();
    for (int i = 0; i < p_count && static_cast<int>(_particles.size()) < m_maximum; ++i)
    {
        const float around = Random(0, glm::two_pi<float>()), tilt = glm::radians(Random(0, m_spread));
        const glm::vec3 outwards(std::cos(around), 0, std::sin(around));
        // With a tilt of 0 this is straight up. The same outwards also places the start, so
        // particles lean away from the disc's middle and form a cone.
        const glm::vec3 direction = outwards * std::sin(tilt) + glm::vec3(0, std::cos(tilt), 0);
        // The root spreads the starts evenly over the disc's area: a chance of 0.25 gives half the
        // radius, which encloses a quarter of the area.
        const glm::vec3 start = Owner().Position() + rotation * (outwards * (m_radius * std::sqrt(Random(0, 1))));
        const float speed = Random(m_speed), spin = Random(-m_spin, m_spin);
        const float angle = m_spin > 0 ? Random(0, 360) : 0;
        // Draw divides by the lifetime, so it must stay above zero.
        _particles.push_back({start, rotation * direction * speed, 0, std::max(Random(m_lifetime), 0.01f), Random(m_size), angle, spin});
    }
}

void ParticleSystem::MakeNew(float p_seconds)
{
    _time += p_seconds;
    _owed += m_rate * p_seconds;
    // Only whole particles are made and the rest is carried over. At a rate of 10 and frames of
    // 0.016 s, 0.16 is added each time: the seventh frame reaches 1.12, emits one and keeps 0.12.
    const auto due = static_cast<int>(_owed);
    _owed -= static_cast<float>(due);
    Emit(due);
    if (_time < m_duration)
        return;
    _time = 0;
    _playing = m_loop;
    if (m_loop)
        Emit(m_burst);
}

void ParticleSystem::LateUpdate()
{
    const float seconds = Clock::Current().DeltaTime();
    for (Particle& particle : _particles)
    {
        particle.m_age += seconds;
        particle.m_speed.y -= m_gravity * seconds;
        particle.m_position += particle.m_speed * seconds;
        particle.m_angle += particle.m_spin * seconds;
    }
    // Goes before MakeNew, to free places under m_maximum. It also keeps age below lifetime, so
    // the progress in Draw stays under 1.
    std::erase_if(_particles, [](const Particle& p_each) { return p_each.m_age >= p_each.m_lifetime; });
    // New particles come after the movement, so they are first drawn where they start, at age 0.
    if (_playing)
        MakeNew(seconds);
}

void ParticleSystem::Draw(DrawList& p_list)
{
    if (_particles.empty())
        return;
    if (m_materials.empty())
        SetMaterial(DotMaterial());
    const SceneObject& eye = p_list.GetCamera().Owner();
    const glm::vec3 right = eye.Right(), up = eye.Up();
    std::vector<glm::vec3> points;
    std::vector<glm::vec2> uvs;
    std::vector<Color> colors;
    Mesh::Indices triangles;
    for (const Particle& particle : _particles)
    {
        const float progress = particle.m_age / particle.m_lifetime;
        // Half the side of the square: size 0.2, m_endSize 0.5 and progress 0.5 give 0.2 * 0.75 *
        // 0.5 = 0.075.
        const float half = particle.m_size * (1 + (m_endSize - 1) * progress) * 0.5f, angle = glm::radians(particle.m_angle);
        // The camera's axes turned by the particle's angle. They stay at right angles, so the
        // square keeps facing this camera.
        const glm::vec3 x = (right * std::cos(angle) + up * std::sin(angle)) * half,
                        y = (up * std::cos(angle) - right * std::sin(angle)) * half;
        const auto first = static_cast<std::uint32_t>(points.size());
        points.insert(points.end(),
                      {particle.m_position - x - y, particle.m_position - x + y, particle.m_position + x + y, particle.m_position + x - y});
        uvs.insert(uvs.end(), {{0, 1}, {0, 0}, {1, 0}, {1, 1}});
        colors.insert(colors.end(), 4, Mix(m_startColor, m_endColor, progress));
        // Two triangles over four corners: the second particle begins at 4 and adds 4, 5, 6 and 4,
        // 6, 7.
        triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    _mesh.SetPoints(std::move(points));
    _mesh.SetUvs(std::move(uvs));
    _mesh.SetColors(std::move(colors));
    _mesh.SetTriangles(std::move(triangles));
    // The points are already in the world, so the matrix must not move them again.
    p_list.Add(*this, _mesh, glm::mat4(1));
}

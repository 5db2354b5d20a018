/*
 * Writes the ground as SVG text, has it drawn into a picture on a second thread, and shows that
 * picture on a flat rectangle. Awake builds the mesh and the materials and starts the drawing; the
 * first Update takes the picture and gives it to both materials. Painter holds the text while
 * Paint adds layers from the bottom up: base colour, spots, blades, then the patches in scene
 * order. The enabled grounds share the list _running, whose last entry receives the moving
 * shadows.
 */
#include "presentation/ground/PaintedGround.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "engine/render/DrawList.h"
#include "engine/render/Graphics.h"
#include "engine/render/Palette.h"
#include "engine/render/Texture.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "presentation/ground/GroundPatch.h"
#include "presentation/ground/Scatter.h"
#include "presentation/ground/StandingShadows.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>
#include <iterator>
#include <span>

namespace
{
/// Writes shapes of the ground as SVG, whose y counts downwards. Whole centimetres are written much faster than decimals.
class Painter
{
public:
    // The picture's origin is the corner with the lowest x and the highest z, because z grows
    // upwards on the picture.
    explicit Painter(const SceneObject& p_ground, const glm::vec2& p_size)
        : _corner(glm::vec2(p_ground.Position().x, p_ground.Position().z) + glm::vec2(-0.5f, 0.5f) * p_size)
    {
        _text = fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}" viewBox="0 0 {0} {1}">)",
                            Centimetres(p_size.x), Centimetres(p_size.y));
    }
    // Opens one path element; Add may follow several times, then End must close it. Shapes within
    // one element are filled together, so faint ones don't add up where they overlap.
    void Begin(std::string_view p_color, float p_opacity = 1)
    {
        const std::string color = Palette::Read(p_color).ToText();
        fmt::format_to(std::back_inserter(_text), R"(<path fill="{}" opacity="{:.2f}" d=")", color.substr(0, 7), p_opacity);
    }
    void Add(const std::vector<glm::vec2>& p_border)
    {
        char command = 'M';
        for (const glm::vec2& point : p_border)
        {
            _text += command;
            _text += fmt::format_int(Centimetres(point.x - _corner.x)).c_str();
            _text += ' ';
            _text += fmt::format_int(Centimetres(_corner.y - point.y)).c_str();
            command = 'L';
        }
        _text += 'Z';
    }
    void End() { _text += "\"/>"; }
    // Moves the text out, so the painter is used up afterwards.
    std::string Finish() { return std::move(_text) + "</svg>"; }

private:
    static long Centimetres(float p_metres) { return std::lround(p_metres * 100); }

    glm::vec2 _corner;
    std::string _text;
};

/// A round shape with a wavy border.
std::vector<glm::vec2> Blot(const glm::vec2& p_center, const glm::vec2& p_size)
{
    // Large blots need more corners to look round.
    const int corners = p_size.x > 1 ? 40 : 10;
    const float bend = 6.3f * ChanceAt(p_center, 8);
    std::vector<glm::vec2> border;
    for (int i = 0; i < corners; ++i)
    {
        const float angle = glm::radians(360.0f * static_cast<float>(i) / static_cast<float>(corners));
        // Whole multiples of the angle let the border meet its beginning without a jump. The size
        // stays between 0.8 and 1.2, and bend shifts the waves so that blots differ by their
        // place.
        const float size = 1 + 0.12f * std::sin(3 * angle + bend) + 0.08f * std::sin(5 * angle + 2 * bend);
        border.push_back(p_center + glm::vec2(std::cos(angle), std::sin(angle)) * p_size * size);
    }
    return border;
}

/// Three blades that grow from one place, as the camera sees them.
std::vector<glm::vec2> Tuft(const glm::vec2& p_place, float p_size)
{
    const auto at = [&](float p_x, float p_z) { return p_place + glm::vec2(p_x, p_z) * p_size; };
    return {at(-0.35f, 0), at(-0.6f, 0.9f), at(-0.1f, 0.35f), at(0.05f, 1.3f), at(0.15f, 0.35f), at(0.65f, 0.8f), at(0.35f, 0)};
}

/// Paints patches that look alike so that they merge, as roads do: first the outer band of all, then the next, and the marks last.
void PaintAlike(Painter& p_painter, std::span<const std::shared_ptr<GroundPatch>> p_patches)
{
    // The number of bands of the first patch holds for all, because the caller groups patches with
    // equal m_bands. The group must not be empty.
    for (std::size_t band = 0; band < p_patches[0]->m_bands.size(); ++band)
        for (const auto& patch : p_patches)
        {
            p_painter.Begin(patch->m_bands[band].m_color);
            p_painter.Add(patch->Border(patch->m_bands[band].m_offset));
            p_painter.End();
        }
    for (const auto& patch : p_patches)
        for (std::size_t i = 0; i < patch->m_marks.size(); ++i)
        {
            const GroundMarks& marks = patch->m_marks[i];
            p_painter.Begin(marks.m_color);
            // Each kind of marks has its own seed, 10, 20 and so on, so that two kinds with equal
            // spacing don't have to share their places. The margin keeps the middles of the marks
            // away from the border.
            for (const glm::vec2& place : patch->Scatter(marks.m_spacing, 0.3f, 10 * static_cast<int>(i + 1)))
                p_painter.Add(Blot(place, marks.m_size * (0.6f + 0.8f * ChanceAt(place, 3))));
            p_painter.End();
        }
}
} // namespace

std::string PaintedGround::Paint() const
{
    Painter painter(Owner(), m_size);
    const glm::vec2 middle(Owner().Position().x, Owner().Position().z), low = middle - m_size * 0.5f, high = middle + m_size * 0.5f;
    painter.Begin(m_color);
    painter.Add({low, {low.x, high.y}, high, {high.x, low.y}});
    painter.End();
    painter.Begin(m_patchColor, 0.55f);
    for (const glm::vec2& place : ScatterOver(low, high, 7, 1))
        painter.Add(Blot(place, glm::vec2(2.6f, 1.7f) * (0.6f + ChanceAt(place, 4))));
    painter.End();
    painter.Begin(m_bladeColor, 0.6f);
    for (const glm::vec2& place : ScatterOver(low, high, 1.7f, 5))
        if (ChanceAt(place, 6) < 0.6f)
            painter.Add(Tuft(place, 0.2f + 0.12f * ChanceAt(place, 7)));
    painter.End();
    const auto patches = Owner().GetComponentsInChildren<GroundPatch>();
    for (auto first = patches.begin(), next = first; first != patches.end(); first = next)
    {
        // The search starts at first, which always equals itself, so each group has at least one
        // patch and the loop advances. Bands A, A, B, A give three groups: the last A stays
        // separate, because it must lie on top of B.
        next = std::find_if(first, patches.end(), [&](const auto& p_each) { return p_each->m_bands != (*first)->m_bands; });
        PaintAlike(painter, {first, next});
    }
    return painter.Finish();
}

void PaintedGround::PaintAll()
{
    for (const std::string& scene : Assets::SceneNames())
        if (const auto objects = Assets::LoadScene(scene))
            for (const auto& object : *objects)
                for (const auto& ground : object->GetComponentsInChildren<PaintedGround>())
                    SvgPicture::Draw(ground->Paint(), ground->m_pixels);
}

bool PaintedGround::Shows(const glm::vec2& p_place) const
{
    const glm::vec2 away = glm::abs(p_place - glm::vec2(Owner().Position().x, Owner().Position().z));
    return away.x <= m_size.x * 0.5f && away.y <= m_size.y * 0.5f;
}

void PaintedGround::Awake()
{
    m_sortingOrder = -1; // drawn after all opaque objects that stand on it
    Mesh& mesh = OwnMesh();
    const glm::vec2 half = m_size * 0.5f;
    mesh.Clear();
    mesh.SetPoints({{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}});
    // The picture's first row lies at the highest z, so the second coordinate is 0 there and 1 at
    // the lowest z.
    mesh.SetUvs({{0, 1}, {0, 0}, {1, 0}, {1, 1}});
    mesh.SetTriangles({0, 1, 2, 0, 2, 3});
    // Without graphics the mesh exists, but _drawing stays invalid and Update does nothing.
    if (!Graphics::IsOpen())
        return;
    // Paint runs here, before the thread starts, because it reads the scene's objects. The thread
    // gets only copies of the text and the size.
    _drawing = std::async(std::launch::async, [svg = Paint(), pixels = m_pixels] { return SvgPicture::Draw(svg, pixels); });
    SetMaterial(Material::Create(Assets::Load<Shader>("Ground")));
    _shadow = Material::Create(Assets::Load<Shader>("CastShadow"));
    const glm::vec3 place = Owner().Position();
    // Corner and scale that turn a world position into the mesh's texture coordinates. For 80 m
    // around the origin they are -40, 40, 1/80 and -1/80, and the middle gives (0 + 40) / 80 = 0.5
    // and (0 - 40) * -1/80 = 0.5.
    _shadow->SetVector("_Ground", {place.x - half.x, place.z + half.y, 1 / m_size.x, -1 / m_size.y});
}

void PaintedGround::Update()
{
    if (!_drawing.valid())
        return;
    // Taking the result makes _drawing invalid, so later updates return at once, even after a
    // failure.
    const SvgPicture drawn = _drawing.get();
    if (drawn.m_pixels.empty())
        return Log::Error("The ground {} can't be drawn", Owner().Path());
    // No mipmaps, because StandingShadows wouldn't paint into them.
    const auto picture = Texture::Create(drawn.m_width, drawn.m_height, Texture::Format::Rgba, drawn.m_pixels.data());
    picture->m_assetName = Name();
    // Both materials share one texture, so what is painted into it later shows in both.
    for (const auto& material : {SharedMaterial(), _shadow})
        material->SetTexture("_MainTex", picture);
    StandingShadows::Create(*this);
}

void PaintedGround::OnEnable()
{
    MeshRenderer::OnEnable();
    _running.emplace_back(*this);
    ModelRenderer::CastShadowsWith(_shadow);
}

void PaintedGround::OnDisable()
{
    std::erase_if(_running, [this](const Ref<PaintedGround>& p_each) { return !p_each || p_each.Get() == this; });
    // The ground enabled last among the remaining ones takes over: when A and then B were enabled
    // and B goes, shadows fall on A again.
    ModelRenderer::CastShadowsWith(_running.empty() ? nullptr : _running.back()->_shadow);
    MeshRenderer::OnDisable();
}

void PaintedGround::Draw(DrawList& p_list)
{
    MeshRenderer::Draw(p_list);
    // Stays true once set, even when the camera moves away.
    _wasSeen |= p_list.Sees(Owner().Position(), m_mesh->Radius());
}

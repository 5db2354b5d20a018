/*
 * Turns shader files into OpenGL programs and feeds them their values. FromText splits a file into
 * passes and lists their uniforms, which needs no driver; a pass is compiled when Use first asks
 * for it. Use then gives each uniform its shared value or its default, and Set replaces single
 * ones in the current program. Names are turned into numbers that all shaders have in common, so
 * materials and shared values are found by id.
 */
#include "engine/render/Shader.h"

#include "engine/object/NumberText.h"
#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <array>
#include <deque>
#include <epoxy/gl.h>
#include <glm/gtc/type_ptr.hpp>
#include <unordered_map>
#include <utility>

namespace
{
// GLSL wants the version before everything else, so Compile puts this first and shader files must
// not bring their own. Fragment stages in GLSL ES have no default precision for float, hence the
// second line.
constexpr std::string_view kVersion = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

/// What a [mesh] stage begins with. Each instance has one affine matrix for each part of its mesh, in three texels.
constexpr std::string_view kMeshStage = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_color;
layout(location = 4) in uint a_part;
uniform mat4 _ViewProjection;
uniform highp sampler2D _Parts;
uniform int _FirstPart;
uniform int _PartCount;

mat3x4 PartPlace()
{
    int part = _FirstPart + gl_InstanceID * _PartCount + int(a_part);
    ivec2 texel = ivec2((part & 255) * 3, part >> 8);
    return mat3x4(texelFetch(_Parts, texel, 0), texelFetch(_Parts, texel + ivec2(1, 0), 0), texelFetch(_Parts, texel + ivec2(2, 0), 0));
}
)";

/// A whole [image] stage. The three corners reach beyond the picture: one triangle covers it.
constexpr std::string_view kImageStage = R"(
uniform float _TargetFlip = 1.0;
out vec2 v_uv;
void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    v_uv = 0.5 + 0.5 * corner * vec2(1.0, _TargetFlip);
    gl_Position = vec4(corner, 0.0, 1.0);
}
)";

/// A whole [canvas] stage. Colours are premultiplied, as the pictures of the interface are.
constexpr std::string_view kCanvasStage = R"(
layout(location = 0) in vec3 a_position;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_color;
uniform mat4 _ViewProjection;
out vec2 v_uv;
out vec4 v_color;
void main()
{
    gl_Position = _ViewProjection * vec4(a_position, 1.0);
    v_uv = a_uv;
    v_color = vec4(a_color.rgb * a_color.a, a_color.a);
}
)";

/// The headings of vertex stages, and the code that precedes the file's own.
constexpr std::array<std::pair<std::string_view, std::string_view>, 4> kVertexStages{
    {{"[vertex]", ""}, {"[mesh]", kMeshStage}, {"[image]", kImageStage}, {"[canvas]", kCanvasStage}}};

/// Draws meshes and canvases plainly, with a tinge of magenta: the game stays usable, but the fault is visible.
constexpr std::string_view kMissing = R"(
[mesh]
out vec2 v_uv;
out vec4 v_color;
void main()
{
    bool isCanvas = _PartCount == 0;
    vec3 point = isCanvas ? a_position : vec4(a_position, 1.0) * PartPlace();
    gl_Position = _ViewProjection * vec4(point, 1.0);
    v_uv = a_uv;
    v_color = isCanvas ? vec4(a_color.rgb * a_color.a, a_color.a) : vec4(a_color.rgb, 1.0);
}
[fragment]
uniform sampler2D _MainTex;
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
void main()
{
    o_color = texture(_MainTex, v_uv) * v_color * vec4(1.0, 0.6, 1.0, 1.0);
}
)";
// Reads nothing from the vertex stage, so it can be linked with any that compiles.
constexpr std::string_view kMagenta = "out vec4 o_color;\nvoid main() { o_color = vec4(1.0, 0.0, 1.0, 1.0); }\n";

// The id of a name is its index in m_texts. Names are never removed, so ids stay valid until the
// program ends.
struct Names
{
    std::deque<std::string> m_texts; ///< a deque: the map's keys point into it
    std::unordered_map<std::string_view, int> m_ids;
};
Names& AllNames()
{
    // Made at the first use, so that ShaderName constants in other files can be built before main,
    // in any order.
    static Names names;
    return names;
}

// Values for every shader that declares the name, such as the camera's matrix. They are kept by
// the name's id and read in Use.
struct SharedValues
{
    std::unordered_map<int, glm::vec4> m_numbers;
    std::unordered_map<int, glm::mat4> m_matrices;
};
SharedValues& Shared()
{
    static SharedValues values;
    return values;
}

/// The numbers of "vec4(1.0, 0.5, 0.0, 1.0)" or "0.5". A single one fills the vector.
glm::vec4 ReadDefault(std::string_view p_text)
{
    // Skips the type's name, or else the 4 of "vec4" would count as the first number.
    if (const auto open = p_text.find('('); open != std::string_view::npos)
        p_text.remove_prefix(open + 1);
    std::vector<float> numbers = NumbersIn(p_text);
    // "0.5" becomes 0.5 four times, as does "vec4(0.5)"; "vec2(1.0, 0.5)" becomes 1, 0.5, 0, 0.
    numbers.resize(4, numbers.size() == 1 ? numbers[0] : 0);
    return {numbers[0], numbers[1], numbers[2], numbers[3]};
}

/// Takes the next word off the beginning of a declaration.
std::string_view TakeWord(std::string_view& p_text)
{
    // Without another word the search gives npos, and the smaller size then empties the text.
    p_text.remove_prefix(std::min(p_text.size(), p_text.find_first_not_of(" \t")));
    // From " _Color = vec4(1.0);" this takes "_Color" and leaves " = vec4(1.0);", so the default
    // can still be found. The bracket ends the name of an array.
    const std::string_view word = p_text.substr(0, p_text.find_first_of(" \t;=["));
    p_text.remove_prefix(word.size());
    return word;
}

// Returns the shader's id, or 0 with the driver's message in p_problem. The caller owns the
// shader.
unsigned Compile(GLenum p_stage, std::string_view p_text, std::string& p_problem)
{
    const unsigned shader = glCreateShader(p_stage);
    const std::array texts{kVersion.data(), p_text.data()};
    // The lengths are needed because a string_view need not end with a zero.
    const std::array lengths{static_cast<int>(kVersion.size()), static_cast<int>(p_text.size())};
    glShaderSource(shader, 2, texts.data(), lengths.data());
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good)
        return shader;
    std::array<char, 1024> log{};
    glGetShaderInfoLog(shader, log.size(), nullptr, log.data());
    p_problem = log.data();
    glDeleteShader(shader);
    return 0;
}

unsigned Link(std::string_view p_vertex, std::string_view p_fragment, std::string& p_problem)
{
    const unsigned vertex = Compile(GL_VERTEX_SHADER, p_vertex, p_problem);
    // The fragment stage is not tried after a failed vertex stage, so p_problem keeps the first
    // cause.
    const unsigned fragment = vertex ? Compile(GL_FRAGMENT_SHADER, p_fragment, p_problem) : 0;
    if (!fragment)
    {
        // May be 0 here, which OpenGL ignores.
        glDeleteShader(vertex);
        return 0;
    }
    const unsigned program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    // Only marks the stages: they live on while attached and go away with the program.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (good)
        return program;
    std::array<char, 1024> log{};
    glGetProgramInfoLog(program, log.size(), nullptr, log.data());
    p_problem = log.data();
    glDeleteProgram(program);
    return 0;
}
} // namespace

ShaderName::ShaderName(std::string_view p_name)
{
    Names& names = AllNames();
    if (const auto found = names.m_ids.find(p_name); found != names.m_ids.end())
    {
        _id = found->second;
        return;
    }
    _id = static_cast<int>(names.m_texts.size());
    names.m_texts.emplace_back(p_name);
    // The key must view the stored copy, since the caller's text may be gone soon.
    names.m_ids.emplace(names.m_texts.back(), _id);
}

const std::string& ShaderName::Text() const
{
    return AllNames().m_texts[static_cast<std::size_t>(_id)];
}

// Goes through the text line by line, and a heading decides where the following lines go. A vertex
// heading starts the vertex stage anew, and [fragment] completes a pass from the shared text and
// the latest vertex stage. So a second [fragment] without a new vertex heading reuses the previous
// one. Lines before the first heading are dropped, and [shared] text reaches only the passes that
// begin after it.
std::shared_ptr<Shader> Shader::FromText(std::string_view p_name, std::string_view p_text)
{
    auto shader = std::make_shared<Shader>();
    shader->m_assetName = p_name;
    std::string shared, vertex;
    std::string* section = nullptr;
    while (!p_text.empty())
    {
        // Includes the line break. For a last line without one, npos is cut to size - 1, so the
        // end is the text's size.
        const std::size_t end = std::min(p_text.find('\n'), p_text.size() - 1) + 1;
        const std::string_view line = p_text.substr(0, end);
        p_text.remove_prefix(end);
        const auto stage = std::ranges::find_if(kVertexStages, [&](const auto& p_each) { return line.starts_with(p_each.first); });
        if (line.starts_with("[shared]"))
            section = &shared;
        else if (stage != kVertexStages.end())
        {
            vertex = stage->second;
            section = &vertex;
        }
        else if (line.starts_with("[fragment]"))
        {
            shader->_passes.push_back({.m_vertex = shared + vertex, .m_fragment = shared});
            // Adding a pass may move the earlier ones in memory, so the pointer is taken anew
            // after each push_back.
            section = &shader->_passes.back().m_fragment;
        }
        else if (section)
            *section += line;
    }
    // One list of properties serves all passes. This also has to happen before Build, which
    // compiles the texts without their defaults.
    for (Pass& pass : shader->_passes)
    {
        shader->ReadProperties(pass.m_vertex);
        shader->ReadProperties(pass.m_fragment);
    }
    return shader;
}

std::shared_ptr<Shader> Shader::Missing()
{
    static const std::shared_ptr<Shader> missing = FromText("Missing", kMissing);
    return missing;
}

Shader::~Shader()
{
    // Passes that were never built have program 0, which glDeleteProgram ignores.
    if (Graphics::IsOpen())
        for (const Pass& pass : _passes)
            glDeleteProgram(pass.m_program);
}

// Lists the uniforms and cuts their defaults out of the text: GLSL ES has none, so Use sets them.
void Shader::ReadProperties(std::string& p_text)
{
    for (std::size_t at = 0; at < p_text.size(); at = p_text.find('\n', at) + 1)
    {
        std::string_view line = std::string_view(p_text).substr(at, p_text.find('\n', at) - at);
        if (line.starts_with("uniform "))
        {
            line.remove_prefix(8);
            std::string_view type = TakeWord(line);
            // A precision may stand before the type, as in "uniform highp sampler2D _Parts;".
            if (type == "highp" || type == "mediump" || type == "lowp")
                type = TakeWord(line);
            const ShaderName name = TakeWord(line);
            Property property{.m_id = name.Id(), .m_kind = Kind::Numbers, .m_size = 1, .m_default = glm::vec4(0), .m_unit = 0};
            if (type == "int")
                property.m_kind = Kind::Whole;
            else if (type == "mat4")
                property.m_kind = Kind::Matrix;
            else if (type == "sampler2D")
                property.m_kind = Kind::Texture;
            else if (type.starts_with("vec"))
                property.m_size = type.back() - '0';
            // Without an equals sign the search gives npos, which is never below end, so the zero
            // default stays.
            if (const auto equals = line.find('='), end = line.find(';'); equals < end && end != std::string_view::npos)
            {
                property.m_default = ReadDefault(line.substr(equals + 1, end - equals - 1));
                // "uniform float _TargetFlip = 1.0;" becomes "uniform float _TargetFlip ;". After
                // this, line no longer matches the text and must not be read.
                p_text.erase(static_cast<std::size_t>(line.data() - p_text.data()) + equals, end - equals);
            }
            // A uniform that stands in both stages or in several passes is listed once, and its
            // first default counts. Later defaults are still cut out above.
            if (!Find(name))
            {
                // Counts the textures listed so far, so units are 0, 1, 2 in order of appearance.
                // In kMissing, _Parts gets 0 and _MainTex 1.
                property.m_unit = static_cast<int>(std::ranges::count(_properties, Kind::Texture, &Property::m_kind));
                _properties.push_back(property);
            }
        }
        // After the last line the loop's step would compute npos + 1, which is 0, and begin again.
        if (p_text.find('\n', at) == std::string::npos)
            break;
    }
}

const Shader::Property* Shader::Find(ShaderName p_name) const
{
    const auto found = std::ranges::find(_properties, p_name.Id(), &Property::m_id);
    return found == _properties.end() ? nullptr : &*found;
}

// Compiles a pass at its first use. If that fails, it is logged and drawn in magenta, first with
// its own vertex stage so that the shape stays right, then with the one of Missing. p_pass must be
// an element of _passes, as its index is computed from its address.
void Shader::Build(Pass& p_pass)
{
    std::string problem;
    p_pass.m_program = Link(p_pass.m_vertex, p_pass.m_fragment, problem);
    if (!p_pass.m_program)
    {
        Log::Error("shader {}, pass {}: {}", m_assetName, &p_pass - _passes.data(), problem.substr(0, problem.find('\n')));
        p_pass.m_program = Link(p_pass.m_vertex, kMagenta, problem);
    }
    // Missing itself is left out, since it would only try its own vertex stage again.
    if (!p_pass.m_program && this != Missing().get())
        p_pass.m_program = Link(Missing()->_passes[0].m_vertex, kMagenta, problem);
    // Locations stand in the order of _properties, which Location relies on. A uniform that this
    // pass doesn't use gets -1, and OpenGL ignores values set there.
    for (const Property& property : _properties)
        p_pass.m_locations.push_back(glGetUniformLocation(p_pass.m_program, ShaderName(property.m_id).Text().c_str()));
    glUseProgram(p_pass.m_program);
    // The program remembers its units, so this is done once; later Set only changes the texture
    // bound to a unit. It needs the program to be current, hence glUseProgram before it.
    for (std::size_t i = 0; i < _properties.size(); ++i)
        if (_properties[i].m_kind == Kind::Texture)
            glUniform1i(p_pass.m_locations[i], _properties[i].m_unit);
}

// Makes a pass current and resets all its uniforms, so nothing is left over from the material
// drawn before. Values from Set must therefore follow it. The order of precedence is the
// material's own value, then the shared one, then the default.
bool Shader::Use(int p_pass)
{
    if (!Graphics::IsOpen() || p_pass < 0 || p_pass >= PassCount())
        return false;
    // Location looks into this pass, so it must be set before any Set.
    _current = p_pass;
    Pass& pass = _passes[static_cast<std::size_t>(p_pass)];
    if (!pass.m_program)
        Build(pass);
    glUseProgram(pass.m_program);
    for (const Property& property : _properties)
    {
        // White changes nothing where a shader multiplies by the texture.
        if (property.m_kind == Kind::Texture)
            Set(property.m_id, *Texture::White());
        else if (property.m_kind == Kind::Matrix)
        {
            const auto shared = Shared().m_matrices.find(property.m_id);
            Set(property.m_id, shared == Shared().m_matrices.end() ? glm::mat4(1) : shared->second);
        }
        else
        {
            const auto shared = Shared().m_numbers.find(property.m_id);
            Set(property.m_id, shared == Shared().m_numbers.end() ? property.m_default : shared->second);
        }
    }
    return true;
}

int Shader::Location(const Property& p_property) const
{
    // p_property must be a reference into _properties, not a copy, because its address gives the
    // index.
    return _passes[static_cast<std::size_t>(_current)].m_locations[static_cast<std::size_t>(&p_property - _properties.data())];
}

// Writes into the program that is current in OpenGL, so it belongs between this shader's Use and
// that of another. Unknown names, matrices and textures are passed over silently.
void Shader::Set(ShaderName p_name, const glm::vec4& p_value) const
{
    const Property* property = Find(p_name);
    if (!property)
        return;
    const int location = Location(*property);
    if (property->m_kind == Kind::Whole)
        glUniform1i(location, static_cast<int>(p_value.x));
    else if (property->m_kind != Kind::Numbers)
        return;
    else if (property->m_size == 1)
        glUniform1f(location, p_value.x);
    else if (property->m_size == 2)
        glUniform2fv(location, 1, glm::value_ptr(p_value));
    else if (property->m_size == 3)
        glUniform3fv(location, 1, glm::value_ptr(p_value));
    else
        glUniform4fv(location, 1, glm::value_ptr(p_value));
}

void Shader::Set(ShaderName p_name, const glm::mat4& p_value) const
{
    // glm stores matrices by column as OpenGL does, so they are not transposed.
    if (const Property* property = Find(p_name); property && property->m_kind == Kind::Matrix)
        glUniformMatrix4fv(Location(*property), 1, GL_FALSE, glm::value_ptr(p_value));
}

void Shader::Set(ShaderName p_name, const Texture& p_value) const
{
    const Property* property = Find(p_name);
    if (!property || property->m_kind != Kind::Texture)
        return;
    // The sampler already points to this unit since Build, so binding is enough. The unit stays
    // active afterwards.
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(property->m_unit));
    glBindTexture(GL_TEXTURE_2D, p_value.Id());
}

// Shaders take this over at their next Use; a pass that is already current keeps the old value.
void Shader::SetShared(ShaderName p_name, const glm::vec4& p_value)
{
    Shared().m_numbers[p_name.Id()] = p_value;
}

void Shader::SetShared(ShaderName p_name, const glm::mat4& p_value)
{
    Shared().m_matrices[p_name.Id()] = p_value;
}

glm::mat4 Shader::SharedMatrix(ShaderName p_name)
{
    const auto found = Shared().m_matrices.find(p_name.Id());
    // The same fallback as in Use, so callers see the matrix that shaders get.
    return found == Shared().m_matrices.end() ? glm::mat4(1) : found->second;
}

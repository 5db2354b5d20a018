#pragma once
// A program for the graphics driver, from a text file in assets/shaders/. Materials, canvases and image effects use it.
//
// The file has sections. [shared] comes first and is added to every stage. [vertex] and [fragment] make a pass; more of them make more
// passes, and a [fragment] alone keeps the vertex stage before it. Three other vertex stages bring code of their own (Shader.cpp): [mesh]
// begins with the inputs and functions for meshes, [image] covers the target and gives v_uv, [canvas] draws the interface and gives v_uv
// and v_color.
// Values may have a default: uniform vec4 _Color = vec4(1.0);
//
// Compiled on first use. A shader that the driver refuses is logged and drawn in magenta. Without a driver, the values are still known, and
// Use returns false.
#include "engine/object/Asset.h"
#include "engine/object/Color.h"

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Texture;

/// The name of a shader's value ("_Color") as a number, which stays the same while the process runs.
class ShaderName
{
public:
    ShaderName(int p_id) : _id(p_id) {}
    ShaderName(std::string_view p_name);
    ShaderName(const char* p_name) : ShaderName(std::string_view(p_name)) {}
    ShaderName(const std::string& p_name) : ShaderName(std::string_view(p_name)) {}

    int Id() const { return _id; }
    const std::string& Text() const;

private:
    int _id;
};

class Shader : public Asset
{
public:
    enum class Kind
    {
        Whole,
        Numbers,
        Matrix,
        Texture
    };
    struct Property
    {
        int m_id;
        Kind m_kind;
        int m_size;          ///< for Numbers: how many, 1 to 4
        glm::vec4 m_default; ///< a Whole uses only x
        int m_unit;          ///< for Texture: its texture unit
    };

    static std::shared_ptr<Shader> FromText(std::string_view p_name, std::string_view p_text);
    /// What replaces a missing shader: draws plainly, with a tinge of magenta.
    static std::shared_ptr<Shader> Missing();
    ~Shader() override;

    const Property* Find(ShaderName p_name) const;
    int PassCount() const { return static_cast<int>(_passes.size()); }

    /// Makes a pass current and gives every value its shared value or default. False without a driver or such a pass.
    bool Use(int p_pass = 0);
    // Set values of the current pass, after Use has returned true. Names that the shader doesn't have are ignored.
    void Set(ShaderName p_name, const glm::vec4& p_value) const;
    void Set(ShaderName p_name, float p_value) const { Set(p_name, glm::vec4(p_value, 0, 0, 0)); }
    void Set(ShaderName p_name, int p_value) const { Set(p_name, static_cast<float>(p_value)); }
    void Set(ShaderName p_name, const Color& p_value) const { Set(p_name, glm::vec4(p_value.r, p_value.g, p_value.b, p_value.a)); }
    void Set(ShaderName p_name, const glm::mat4& p_value) const;
    void Set(ShaderName p_name, const Texture& p_value) const;

    /// Sets a value for all shaders, from their next Use on. A material's own value overrides it.
    static void SetShared(ShaderName p_name, const glm::vec4& p_value);
    static void SetShared(ShaderName p_name, const glm::mat4& p_value);
    static glm::mat4 SharedMatrix(ShaderName p_name);

private:
    struct Pass
    {
        std::string m_vertex, m_fragment;
        unsigned m_program = 0;
        std::vector<int> m_locations; ///< for each property; -1 when the pass doesn't use it
    };
    void ReadProperties(std::string& p_text);
    void Build(Pass& p_pass);
    int Location(const Property& p_property) const;

    std::vector<Property> _properties;
    std::vector<Pass> _passes;
    int _current = 0;

    BOOST_DESCRIBE_CLASS(Shader, (), (), (), ())
};

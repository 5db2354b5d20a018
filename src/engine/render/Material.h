#pragma once
// How a surface is drawn: a shader, how it mixes with what is behind it, and values for the shader by name or id.
//
// Assets in assets/materials/, shared by everything that uses them:
//     { "shader": "Unlit", "blend": "Additive", "doubleSided": true, "values": { "_Color": "gold", "_MainTex": "fx/Star" } }
// Renderer::OwnMaterial makes a copy for one renderer. Equal materials can be drawn together, own copies too.
#include "engine/object/Value.h"
#include "engine/render/Shader.h"

#include <boost/describe/enum.hpp>
#include <memory>
#include <vector>

enum class Blend
{
    Opaque,
    Transparent,
    Additive
};
BOOST_DESCRIBE_ENUM(Blend, Opaque, Transparent, Additive)

class Material : public Asset
{
public:
    static std::shared_ptr<Material> Create(std::shared_ptr<Shader> p_shader, Blend p_blend = Blend::Opaque);
    /// A material from a file's content. Logs unknown shaders, blends, values, colours and textures.
    static std::shared_ptr<Material> FromValue(std::string_view p_name, const Value& p_value);
    /// What most renderers without a material use: lit, in the mesh's colours.
    static const std::shared_ptr<Material>& Default();
    std::shared_ptr<Material> Copy() const;

    const std::string& Name() const { return m_assetName; }

    std::shared_ptr<Shader> m_shader; ///< never null in a material that came from a file or from Create
    Blend m_blend = Blend::Opaque;
    bool m_doubleSided = false;
    bool m_depthTest = true; ///< false: covers everything that was drawn before

    /// Whether the shader has a value of this name.
    bool Has(ShaderName p_name) const { return m_shader->Find(p_name) != nullptr; }
    /// The material's own value, else the shader's default; zero for an unknown name.
    glm::vec4 GetVector(ShaderName p_name) const;
    Color GetColor(ShaderName p_name) const;
    float GetFloat(ShaderName p_name) const { return GetVector(p_name).x; }
    std::shared_ptr<Texture> GetTexture(ShaderName p_name) const;
    void SetVector(ShaderName p_name, const glm::vec4& p_value) { ValueOf(p_name).m_numbers = p_value; }
    void SetColor(ShaderName p_name, const Color& p_value) { SetVector(p_name, {p_value.r, p_value.g, p_value.b, p_value.a}); }
    void SetFloat(ShaderName p_name, float p_value) { SetVector(p_name, glm::vec4(p_value, 0, 0, 0)); }
    void SetTexture(ShaderName p_name, std::shared_ptr<Texture> p_value) { ValueOf(p_name).m_texture = std::move(p_value); }

    /// Whether both materials can be drawn together.
    bool LooksLike(const Material& p_other) const;
    /// The same number for materials that look alike.
    std::size_t LookHash() const;
    /// Makes the shader's pass and these values current. False without a driver or such a pass.
    bool Use(int p_pass = 0) const;

private:
    struct OwnValue
    {
        int m_id;
        glm::vec4 m_numbers{0};
        std::shared_ptr<Texture> m_texture;
        friend bool operator==(const OwnValue&, const OwnValue&) = default;
    };
    OwnValue& ValueOf(ShaderName p_name);
    const OwnValue* FindValue(ShaderName p_name) const;

    std::vector<OwnValue> _values; ///< sorted by id

    BOOST_DESCRIBE_CLASS(Material, (), (), (), ())
};

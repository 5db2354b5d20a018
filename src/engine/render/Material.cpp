/*
 * Builds materials from content or code, keeps their own values in a list sorted by id, and hands
 * them to the shader. Reading a value asks that list first and the shader's defaults after it. To
 * draw, Use makes the shader's pass current, which resets every uniform, and then puts the own
 * values on top. LooksLike and LookHash compare shader, state and values, so that equal materials
 * can be grouped.
 */
#include "engine/render/Material.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "engine/render/Palette.h"
#include "engine/render/Texture.h"

#include <algorithm>
#include <boost/describe/enum_from_string.hpp>

std::shared_ptr<Material> Material::Create(std::shared_ptr<Shader> p_shader, Blend p_blend)
{
    auto material = std::make_shared<Material>();
    // With no shader given, the magenta-tinged one stands in, so the methods here can use m_shader
    // without a null check.
    material->m_shader = p_shader ? std::move(p_shader) : Shader::Missing();
    material->m_blend = p_blend;
    return material;
}

std::shared_ptr<Material> Material::FromValue(std::string_view p_name, const Value& p_value)
{
    auto material = Create(Assets::Load<Shader>(p_value["shader"].AsText()));
    material->m_assetName = p_name;
    material->m_doubleSided = p_value["doubleSided"].AsBool(false);
    material->m_depthTest = p_value["depthTest"].AsBool(true);
    const std::string& blend = p_value["blend"].AsText();
    // An unknown word leaves the blend that Create has set, which is Opaque.
    if (!blend.empty() && !boost::describe::enum_from_string(blend.c_str(), material->m_blend))
        Log::Error("material {}: there is no blend \"{}\"", p_name, blend);
    for (const auto& [name, value] : p_value["values"].Members())
    {
        if (material->m_shader == Shader::Missing())
            break; // logged already
        // An unknown name must stop here, because the texture case below dereferences what Find
        // returns.
        if (!material->Has(name))
            Log::Error("material {}: its shader has no value \"{}\"", p_name, name);
        else if (value.IsNumber())
            material->SetFloat(name, value.AsFloat());
        else if (value.IsList())
            material->SetVector(name, {value[0].AsFloat(), value[1].AsFloat(), value[2].AsFloat(), value[3].AsFloat()});
        else if (material->m_shader->Find(name)->m_kind == Shader::Kind::Texture)
            material->SetTexture(name, Assets::Load<Texture>(value.AsText()));
        else
            material->SetColor(name, Palette::Read(value.AsText()));
    }
    return material;
}

const std::shared_ptr<Material>& Material::Default()
{
    // Made at the first call and then shared by all callers, so setting a value on it changes
    // everything that draws with it. Take a Copy first.
    static const std::shared_ptr<Material> material = []
    {
        auto lit = Create(Assets::Load<Shader>("Lit"));
        lit->m_assetName = "Default";
        return lit;
    }();
    return material;
}

std::shared_ptr<Material> Material::Copy() const
{
    auto copy = Create(m_shader, m_blend);
    copy->m_assetName = m_assetName;
    copy->m_doubleSided = m_doubleSided;
    copy->m_depthTest = m_depthTest;
    // Numbers are copied, but textures stay shared between both materials.
    copy->_values = _values;
    return copy;
}

const Material::OwnValue* Material::FindValue(ShaderName p_name) const
{
    const auto found = std::ranges::find(_values, p_name.Id(), &OwnValue::m_id);
    return found == _values.end() ? nullptr : &*found;
}

// Finds the own value or inserts a zeroed one at its sorted place. The reference holds only until
// the next insertion, so the setters write through it at once.
Material::OwnValue& Material::ValueOf(ShaderName p_name)
{
    const auto place = std::ranges::lower_bound(_values, p_name.Id(), {}, &OwnValue::m_id);
    if (place != _values.end() && place->m_id == p_name.Id())
        return *place;
    return *_values.insert(place, {.m_id = p_name.Id(), .m_texture = {}});
}

glm::vec4 Material::GetVector(ShaderName p_name) const
{
    if (const OwnValue* value = FindValue(p_name))
        return value->m_numbers;
    const Shader::Property* property = m_shader->Find(p_name);
    return property ? property->m_default : glm::vec4(0);
}

Color Material::GetColor(ShaderName p_name) const
{
    const glm::vec4 value = GetVector(p_name);
    return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> Material::GetTexture(ShaderName p_name) const
{
    const OwnValue* value = FindValue(p_name);
    return value ? value->m_texture : nullptr;
}

// The asset's name is left out, so a copy matches its source until one of its values changes.
bool Material::LooksLike(const Material& p_other) const
{
    return this == &p_other || (m_shader == p_other.m_shader && m_blend == p_other.m_blend && m_doubleSided == p_other.m_doubleSided &&
                                m_depthTest == p_other.m_depthTest && _values == p_other._values);
}

// Leaves out m_doubleSided and m_depthTest: materials that differ only there share a hash, and
// LooksLike has to decide. The values need their sorted order, since mixing the same parts in
// another order gives another number.
std::size_t Material::LookHash() const
{
    std::size_t hash = std::hash<const void*>()(m_shader.get()) + static_cast<std::size_t>(m_blend);
    const auto mix = [&](std::size_t p_part) { hash = hash * 1099511628211u ^ p_part; };
    for (const OwnValue& value : _values)
    {
        mix(static_cast<std::size_t>(value.m_id));
        mix(std::hash<const void*>()(value.m_texture.get()));
        for (int i = 0; i < 4; ++i)
            mix(std::hash<float>()(value.m_numbers[i]));
    }
    return hash;
}

bool Material::Use(int p_pass) const
{
    // This must come before the values: it selects the program they go to and overwrites all
    // uniforms with shared values or defaults.
    if (!m_shader->Use(p_pass))
        return false;
    for (const OwnValue& value : _values)
        if (value.m_texture)
            m_shader->Set(value.m_id, *value.m_texture);
        else
            m_shader->Set(value.m_id, value.m_numbers);
    return true;
}

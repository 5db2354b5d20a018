#pragma once
// Names of values in materials, looked up once.
#include "engine/render/Shader.h"

class MPC
{
public:
    static const MPC& Instance()
    {
        static const MPC instance;
        return instance;
    }

    const ShaderName COLOR_MULTIPLY_COLOR = "_MultiplyColor"; ///< factor for the picture behind popups
    const ShaderName COLOR_ADD_COLOR = "_AddColor";
    const ShaderName COLOR_OUTER_COLOR = "_OuterColor"; ///< ring of a marker on the ground
    const ShaderName COLOR_INNER_COLOR = "_InnerColor";
    const ShaderName COLOR_FLASH_COLOR = "_FlashColor"; ///< covers the surface; not at all with alpha 0
    const ShaderName COLOR_ARMY_COLOR = "_ArmyColor";
    const ShaderName COLOR_COLOR = "_Color";
    const ShaderName COLOR_ACTIVE_COLOR = "_ActiveColor";
    const ShaderName COLOR_PASSIVE_COLOR = "_PassiveColor";
    const ShaderName VECTOR_PARAMETER = "_Parameter";
    const ShaderName FLOAT_DESATURATE = "_Desaturate";
    const ShaderName FLOAT_SCALE = "_Scale";
    const ShaderName TEXTURE_ICON_TEX = "_IconTex";

private:
    MPC() = default;
};

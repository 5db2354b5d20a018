// The picture behind a popup. Pass 0 makes it smaller and colours it; 1 and 2 blur it up and down, then sideways, with
// seven samples; 3 and 4 do the same with five, for slow drivers. _Parameter.x is the distance of the samples in pixels.
[shared]
uniform sampler2D _MainTex;
uniform vec4 _MultiplyColor = vec4(1.0, 1.0, 1.0, 1.0);
uniform vec4 _AddColor = vec4(0.0, 0.0, 0.0, 1.0);
uniform float _Desaturate = 0.0;
uniform vec4 _Parameter = vec4(0.0, 0.0, 0.0, 0.0);

vec4 Sample(vec2 p_uv, vec2 p_direction, float p_distance)
{
    return texture(_MainTex, p_uv + p_direction * p_distance * _Parameter.x / vec2(textureSize(_MainTex, 0)));
}
vec4 BlurSeven(vec2 p_uv, vec2 p_direction)
{
    return 0.2252 * Sample(p_uv, p_direction, 0.0)
        + 0.1915 * (Sample(p_uv, p_direction, -1.0) + Sample(p_uv, p_direction, 1.0))
        + 0.1242 * (Sample(p_uv, p_direction, -2.0) + Sample(p_uv, p_direction, 2.0))
        + 0.0717 * (Sample(p_uv, p_direction, -3.0) + Sample(p_uv, p_direction, 3.0));
}
vec4 BlurFive(vec2 p_uv, vec2 p_direction)
{
    return 0.375 * Sample(p_uv, p_direction, 0.0)
        + 0.25 * (Sample(p_uv, p_direction, -1.0) + Sample(p_uv, p_direction, 1.0))
        + 0.0625 * (Sample(p_uv, p_direction, -2.0) + Sample(p_uv, p_direction, 2.0));
}
[image]
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    vec3 color = texture(_MainTex, v_uv).rgb;
    color = mix(color, vec3(dot(color, vec3(0.299, 0.587, 0.114))), _Desaturate);
    o_color = vec4(color * _MultiplyColor.rgb + _AddColor.rgb, 1.0);
}
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = BlurSeven(v_uv, vec2(0.0, 1.0));
}
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = BlurSeven(v_uv, vec2(1.0, 0.0));
}
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = BlurFive(v_uv, vec2(0.0, 1.0));
}
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = BlurFive(v_uv, vec2(1.0, 0.0));
}

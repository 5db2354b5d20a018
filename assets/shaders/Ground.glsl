// The painted picture of a map's ground, in the light that all flat surfaces get. The picture's alpha is 0 in the shadows of models
// that stand still, and 1 elsewhere.
[shared]
uniform sampler2D _MainTex;
[mesh]
uniform vec3 _LightDirection = vec3(-0.473, 0.707, -0.526);
uniform vec3 _LightColor = vec3(0.62, 0.577, 0.484);
uniform vec3 _SkyLight = vec3(0.53, 0.55, 0.58);
out vec2 v_uv;
out vec3 v_light;
out vec3 v_shade;
void main()
{
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * PartPlace(), 1.0);
    v_uv = a_uv;
    v_light = _SkyLight + _LightColor * _LightDirection.y;
    v_shade = _SkyLight + _LightColor * (_LightDirection.y * 0.3);
}
[fragment]
in vec2 v_uv;
in vec3 v_light;
in vec3 v_shade;
out vec4 o_color;
void main()
{
    vec4 ground = texture(_MainTex, v_uv);
    o_color = vec4(ground.rgb * mix(v_shade, v_light, ground.a), 1.0);
}

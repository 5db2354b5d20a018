// Solid surfaces in the mesh's own colours, lit by the sun, the sky and the ground.
// Points with an alpha below 1 take on the army's colour.
[shared]
uniform vec4 _Color = vec4(1.0);
uniform vec4 _ArmyColor = vec4(1.0);
uniform vec4 _FlashColor = vec4(1.0, 1.0, 1.0, 0.0);
[mesh]
uniform vec3 _LightDirection = vec3(-0.473, 0.707, -0.526);
uniform vec3 _LightColor = vec3(0.62, 0.577, 0.484);
uniform vec3 _SkyLight = vec3(0.53, 0.55, 0.58);
uniform vec3 _GroundLight = vec3(0.5, 0.47, 0.49);
out vec4 v_color;
void main()
{
    mat3x4 place = PartPlace();
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * place, 1.0);
    vec3 normal = normalize(vec4(a_normal, 0.0) * place);
    vec3 light = mix(_GroundLight, _SkyLight, 0.5 + 0.5 * normal.y) + _LightColor * max(dot(normal, _LightDirection), 0.0);
    vec3 surface = a_color.rgb * mix(vec3(1.0), _ArmyColor.rgb, (1.0 - a_color.a) * _ArmyColor.a) * _Color.rgb;
    v_color = vec4(mix(surface * light, _FlashColor.rgb, _FlashColor.a), _Color.a);
}
[fragment]
in vec4 v_color;
out vec4 o_color;
void main()
{
    o_color = v_color;
}

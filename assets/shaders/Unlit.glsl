// A texture in the mesh's colours, without light: effects, lines, trails and particles.
[shared]
uniform vec4 _Color = vec4(1.0);
uniform vec4 _ArmyColor = vec4(1.0, 1.0, 1.0, 0.0); // its alpha: how much of it the surface takes on
uniform sampler2D _MainTex;
[mesh]
out vec2 v_uv;
out vec4 v_color;
void main()
{
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * PartPlace(), 1.0);
    v_uv = a_uv;
    v_color = a_color * _Color;
    v_color.rgb *= mix(vec3(1.0), _ArmyColor.rgb, _ArmyColor.a);
}
[fragment]
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
void main()
{
    o_color = texture(_MainTex, v_uv) * v_color;
}

// The soft shadow under a model: round, darkest in its middle.
[shared]
uniform vec4 _Color = vec4(0.16, 0.17, 0.1, 0.36);
[mesh]
out vec2 v_place;
void main()
{
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * PartPlace(), 1.0);
    v_place = a_uv * 2.0 - 1.0;
}
[fragment]
in vec2 v_place;
out vec4 o_color;
void main()
{
    float inside = clamp(1.0 - dot(v_place, v_place), 0.0, 1.0);
    o_color = vec4(_Color.rgb, _Color.a * min(inside * 1.8, 1.0));
}

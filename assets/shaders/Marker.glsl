// A ring on the ground around a faint disc: who is selected, and how far he reaches.
[shared]
uniform vec4 _OuterColor = vec4(1.0);
uniform vec4 _InnerColor = vec4(1.0, 1.0, 1.0, 0.15);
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
    float distance = length(v_place);
    float soft = fwidth(distance);
    float ring = smoothstep(0.8 - soft, 0.8 + soft, distance);
    o_color = mix(_InnerColor, _OuterColor, ring);
    o_color.a *= 1.0 - smoothstep(1.0 - 2.0 * soft, 1.0, distance);
}

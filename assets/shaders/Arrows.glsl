// Arrows that follow each other along a line, such as the path that a squad will take.
[shared]
uniform vec4 _Color = vec4(1.0);
[mesh]
out vec2 v_place;
out vec4 v_color;
void main()
{
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * PartPlace(), 1.0);
    v_place = a_uv;
    v_color = a_color * _Color;
}
[fragment]
in vec2 v_place;
in vec4 v_color;
out vec4 o_color;
void main()
{
    float side = abs(v_place.y * 2.0 - 1.0);
    float along = v_place.x + side * 0.3;
    float soft = fwidth(along);
    float arrow = fract(along);
    float shape = smoothstep(0.0, soft, arrow) * (1.0 - smoothstep(0.6 - soft, 0.6, arrow));
    o_color = v_color;
    o_color.a *= shape * (1.0 - smoothstep(1.0 - fwidth(side) * 1.5, 1.0, side));
}

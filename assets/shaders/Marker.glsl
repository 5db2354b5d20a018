// A ring on the ground around a faint disc, for instance under a selected unit or around its range.
[shared]
uniform vec4 _OuterColor = vec4(1.0);
uniform vec4 _InnerColor = vec4(1.0, 1.0, 1.0, 0.15);
uniform float _Scale = 1.0; // scale of the object, so that the rings of large discs stay as thin
uniform float _Fill = 0.0; // how much of the disc shows the ring's colour, from the middle
[mesh]
out vec2 v_place;
void main()
{
    gl_Position = _ViewProjection * vec4(vec4(a_position, 1.0) * PartPlace(), 1.0);
    gl_Position.z -= 0.001 * gl_Position.w; // nearer to the camera, so that the ground hides no part
    v_place = a_uv * 2.0 - 1.0;
}
[fragment]
in vec2 v_place;
out vec4 o_color;
void main()
{
    float distance = length(v_place);
    float soft = fwidth(distance);
    float edge = 1.0 - 0.2 / max(_Scale, 1.0);
    float ring = smoothstep(edge - soft, edge + soft, distance);
    float fill = step(0.001, _Fill) * (1.0 - smoothstep(_Fill - soft, _Fill, distance));
    vec4 inner = mix(_InnerColor, vec4(_OuterColor.rgb, 0.4), fill);
    o_color = mix(inner, _OuterColor, ring);
    o_color.a *= 1.0 - smoothstep(1.0 - 2.0 * soft, 1.0, distance);
}

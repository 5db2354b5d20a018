// Glints that drift over a map's painted sea. Transparent between them.
[shared]
uniform vec4 _Color = vec4(0.93, 0.98, 0.95, 0.5);
uniform float _Time;
[mesh]
out vec2 v_place;
void main()
{
    vec3 place = vec4(a_position, 1.0) * PartPlace();
    gl_Position = _ViewProjection * vec4(place, 1.0);
    v_place = place.xz;
}
[fragment]
in vec2 v_place;
out vec4 o_color;
void main()
{
    vec2 at = v_place * vec2(0.55, 1.5);
    float swell = sin(at.x + 1.7 * sin(at.y * 0.7 + _Time * 0.3)) * sin(at.y + 1.3 * sin(at.x * 0.6 - _Time * 0.4));
    o_color = vec4(_Color.rgb, _Color.a * smoothstep(0.86, 0.95, swell));
}

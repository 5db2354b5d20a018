// The picture of the sky: its colour changes from the horizon to the zenith.
[shared]
uniform vec4 _Horizon = vec4(0.93, 0.93, 0.84, 1.0);
uniform vec4 _Zenith = vec4(0.42, 0.67, 0.86, 1.0);
uniform float _TargetFlip = 1.0;
[vertex]
out vec3 v_color;
void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    v_color = mix(_Horizon.rgb, _Zenith.rgb, 0.5 - 0.5 * corner.y * _TargetFlip);
    gl_Position = vec4(corner, 0.0, 1.0);
}
[fragment]
in vec3 v_color;
out vec4 o_color;
void main()
{
    o_color = vec4(v_color, 1.0);
}

// The picture of the sky: its colour changes from the horizon to the zenith.
[image]
[fragment]
uniform vec4 _Horizon = vec4(0.93, 0.93, 0.84, 1.0);
uniform vec4 _Zenith = vec4(0.42, 0.67, 0.86, 1.0);
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = vec4(mix(_Zenith.rgb, _Horizon.rgb, v_uv.y), 1.0);
}

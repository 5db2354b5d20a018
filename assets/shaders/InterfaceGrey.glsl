// The same as Interface with less colour and light, for what is locked, taken or not available.
[canvas]
[fragment]
uniform sampler2D _MainTex;
uniform float _Saturation = 0.0;
uniform float _Brightness = 1.0;
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
void main()
{
    vec4 color = texture(_MainTex, v_uv) * v_color;
    float grey = dot(color.rgb, vec3(0.3, 0.59, 0.11));
    o_color = vec4(mix(vec3(grey), color.rgb, _Saturation) * _Brightness, color.a);
}

// Canvases, with less colour and light: what is locked, taken or not available.
[shared]
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
uniform float _Saturation = 0.0;
uniform float _Brightness = 1.0;
[vertex]
layout(location = 0) in vec2 a_position;
layout(location = 2) in vec2 a_uv;
layout(location = 3) in vec4 a_color;
out vec2 v_uv;
out vec4 v_color;
void main()
{
    gl_Position = _ViewProjection * vec4(a_position, 0.0, 1.0);
    v_uv = a_uv;
    v_color = vec4(a_color.rgb * a_color.a, a_color.a);
}
[fragment]
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
void main()
{
    vec4 color = texture(_MainTex, v_uv) * v_color;
    float grey = dot(color.rgb, vec3(0.3, 0.59, 0.11));
    o_color = vec4(mix(vec3(grey), color.rgb, _Saturation) * _Brightness, color.a);
}

// Canvases: pictures and letters of the atlas, whose colours are premultiplied.
[shared]
uniform mat4 _ViewProjection;
uniform sampler2D _MainTex;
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
    o_color = texture(_MainTex, v_uv) * v_color;
}

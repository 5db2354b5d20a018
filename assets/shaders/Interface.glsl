// Canvases: pictures and letters of the atlas, whose colours are premultiplied.
[canvas]
[fragment]
uniform sampler2D _MainTex;
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
void main()
{
    o_color = texture(_MainTex, v_uv) * v_color;
}

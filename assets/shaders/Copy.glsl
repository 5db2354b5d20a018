// Fills a picture with another one.
[image]
[fragment]
uniform sampler2D _MainTex;
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = texture(_MainTex, v_uv);
}

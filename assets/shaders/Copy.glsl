// Fills a picture with another one. The three corners reach beyond the picture: one triangle covers it.
[shared]
uniform sampler2D _MainTex;
uniform float _TargetFlip = 1.0;
[vertex]
out vec2 v_uv;
void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    v_uv = 0.5 + 0.5 * corner * vec2(1.0, _TargetFlip);
    gl_Position = vec4(corner, 0.0, 1.0);
}
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main()
{
    o_color = texture(_MainTex, v_uv);
}

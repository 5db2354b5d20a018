// A model's shadow on the flat ground: the model, flattened along the light, in the colours of the ground's picture with less sun.
// It covers the ground instead of darkening it, so overlapping shadows are no darker than one.
[shared]
uniform sampler2D _MainTex;
[mesh]
uniform vec4 _Ground; // xy: place of the picture's upper left corner; zw: part of the picture that a metre takes
uniform vec3 _LightDirection = vec3(-0.473, 0.707, -0.526);
uniform vec3 _LightColor = vec3(0.62, 0.577, 0.484);
uniform vec3 _SkyLight = vec3(0.53, 0.55, 0.58);
out vec2 v_uv;
out vec3 v_light;
void main()
{
    vec3 place = vec4(a_position, 1.0) * PartPlace();
    place -= _LightDirection * (max(place.y, 0.0) / max(_LightDirection.y, 0.2));
    gl_Position = _ViewProjection * vec4(place.x, 0.03, place.z, 1.0);
    v_uv = (place.xz - _Ground.xy) * _Ground.zw;
    v_light = _SkyLight + _LightColor * (_LightDirection.y * 0.3);
}
[fragment]
in vec2 v_uv;
in vec3 v_light;
out vec4 o_color;
void main()
{
    o_color = vec4(texture(_MainTex, v_uv).rgb * v_light, 1.0);
}

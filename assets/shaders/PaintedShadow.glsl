// The shadow of a model that stands still: sets the alpha of the ground's picture to 0 where CastShadow would draw the shadow.
[mesh]
uniform vec3 _LightDirection = vec3(-0.473, 0.707, -0.526);
void main()
{
    vec3 place = vec4(a_position, 1.0) * PartPlace();
    place -= _LightDirection * (max(place.y, 0.0) / max(_LightDirection.y, 0.2));
    gl_Position = _ViewProjection * vec4(place.x, 0.03, place.z, 1.0);
}
[fragment]
out vec4 o_color;
void main()
{
    o_color = vec4(0.0);
}

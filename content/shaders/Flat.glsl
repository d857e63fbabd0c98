// One colour per face, worked out at its corners, in the sun and in shadow.

#pass
#vertex
flat out vec3 lit;
flat out vec3 shaded;
out vec3 toSun;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    gl_Position = toClip * place;
    lit = colour.rgb * LightOn(outwards);
    shaded = colour.rgb * LightOn(outwards, 0.0);
    toSun = ToSun(place.xyz, outwards);
}
#fragment
flat in vec3 lit;
flat in vec3 shaded;
in vec3 toSun;
void main() { result = vec4(mix(shaded, lit, InSun(toSun)), 1.0); }

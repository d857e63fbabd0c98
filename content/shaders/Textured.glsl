// A picture on a lit surface.

#pass
#vertex
out vec2 pictureUv;
out vec3 lit;
out vec3 shaded;
out vec3 toSun;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    gl_Position = toClip * place;
    pictureUv = uv;
    lit = colour.rgb * LightOn(outwards);
    shaded = colour.rgb * LightOn(outwards, 0.0);
    toSun = ToSun(place.xyz, outwards);
}
#fragment
uniform sampler2D _BaseMap;
uniform float _SnowAmount;
in vec2 pictureUv;
in vec3 lit;
in vec3 shaded;
in vec3 toSun;
void main() { result = vec4(mix(texture(_BaseMap, pictureUv).rgb, vec3(0.9, 0.93, 0.96), 0.5 * _SnowAmount) * mix(shaded, lit, InSun(toSun)), 1.0); }

// A picture on a lit surface. The shadows of clouds go over it.

#pass
#vertex
out vec2 pictureUv;
out vec3 lit;
out vec3 shaded;
out vec3 toSun;
out vec2 ground;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    gl_Position = toClip * place;
    pictureUv = uv;
    lit = colour.rgb * LightOn(outwards);
    shaded = colour.rgb * LightOn(outwards, 0.0);
    toSun = ToSun(place.xyz, outwards);
    ground = place.xz;
}
#fragment
uniform sampler2D _BaseMap;
uniform float _SnowAmount;
uniform float _CloudShadows; // how dark they are
uniform float _CloudTime;
in vec2 pictureUv;
in vec3 lit;
in vec3 shaded;
in vec3 toSun;
in vec2 ground;

float CloudShadow() {
    if (_CloudShadows == 0.0) return 0.0;
    vec2 place = ground * 0.035 + vec2(0.4, 1.0) * _CloudTime;
    return _CloudShadows * smoothstep(0.15, 0.6, sin(place.x + 0.8 * sin(place.y)) * sin(place.y * 0.7));
}

void main() {
    vec3 surface = mix(texture(_BaseMap, pictureUv).rgb, vec3(0.9, 0.93, 0.96), 0.5 * _SnowAmount);
    result = vec4(surface * mix(shaded, lit, InSun(toSun) * (1.0 - CloudShadow())), 1.0);
}

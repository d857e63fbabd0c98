// A picture on a lit surface. The shadows of clouds go over it.

#pass
#vertex
out vec2 pictureUv;
out vec3 lit;
out vec3 shaded;
out vec3 toSun;
out vec2 ground;
#ifndef SHADOWS
out vec3 lamps; // worked out for each corner only: they are near enough for smooth light
#endif
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    gl_Position = toClip * place;
    pictureUv = uv;
    vec3 tint = colour.rgb * mix(vec3(1.0), vec3(0.8, 0.55, 0.65), _SelectionFadeAmount); // grass, as if Faded
    lit = tint * LightOn(outwards);
    shaded = tint * LightOn(outwards, 0.0);
    toSun = ToSun(place.xyz, outwards);
    ground = place.xz;
#ifndef SHADOWS
    lamps = LampsNear(vec3(place.x, 0.0, place.z));
#endif
}
#fragment
uniform sampler2D _BaseMap;
uniform float _SnowAmount;
uniform float _WeatherValue;
uniform float _CloudShadows; // how dark they are
uniform float _CloudTime;
in vec2 pictureUv;
in vec3 lit;
in vec3 shaded;
in vec3 toSun;
in vec2 ground;

#ifdef SHADOWS
float CloudShadow() {
    if (_CloudShadows == 0.0) return 0.0;
    vec2 place = ground * 0.05 + vec2(0.4, 1.0) * _CloudTime;
    return _CloudShadows * smoothstep(0.15, 0.6, sin(place.x + 0.8 * sin(place.y)) * sin(place.y * 0.7));
}

// Roofs put half the pitch in shadow, and their curved edges would show as steps: so the shadow stays bright enough to
// see who plays there, and soft at its edge.
float SoftSun() {
    vec2 aside = 1.5 / vec2(textureSize(_SunShadow, 0));
    float sum = 0.0;
    for (int i = 0; i < 4; i++) sum += InSun(toSun + vec3(aside * vec2(i % 2 * 2 - 1, i / 2 * 2 - 1), 0.0));
    return mix(0.35, 1.0, sum / 4.0);
}

vec3 Light() {
    vec3 lamps = LampsNear(vec3(ground.x, 0.0, ground.y));
    return mix(shaded, lit, SoftSun() * (1.0 - CloudShadow())) + 2.0 * shaded * lamps;
}
#else
in vec3 lamps;
vec3 Light() { return lit + 2.0 * shaded * lamps; }
#endif

void main() {
    // Snow on the pitch stays thin enough to see the lines.
    float snow = 0.0;
    if (_SnowAmount > 0.0) snow = _SnowAmount * mix(0.3, 0.46, smoothstep(0.3, 0.8, Patches(ground * 0.6)));
    vec3 surface = mix(texture(_BaseMap, pictureUv).rgb * (1.0 - 0.1 * _WeatherValue), vec3(0.9, 0.93, 0.96), snow);
    result = vec4(surface * Light(), 1.0);
}

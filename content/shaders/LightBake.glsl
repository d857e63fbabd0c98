// Bakes light into its texture, where faces lie as their second texture coordinates say. Opacity is the share of the
// sun that reaches them; colour is the light of neighbours and lamps, where 1 is three times the sky's light.

uniform sampler2D _Reflected;
uniform mat4 _FromSun;
uniform float _Reach; // metres that the sun's shadow map covers to each side
uniform vec4 _Lamps[40]; // two for each: place and strength; direction, and the cosine at the edge of its cone
uniform vec4 _LampColor; // alpha: how many metres they reach

#pass twosided overall
#vertex
out vec3 place;
flat out vec3 outwards;
void main() {
    gl_Position = vec4(uv2 * 2.0 - 1.0, 0.0, 1.0);
    place = position;
    outwards = normal;
}
#fragment
in vec3 place;
flat in vec3 outwards;

const int rays = 12;
const float wide = 16.0; // metres

// The light of surfaces nearby that the sun shines on
vec3 Neighbours(vec3 seen) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < rays; i++) {
        float angle = float(i) * 2.4, away = sqrt((float(i) + 0.6) / float(rays)) * wide / (2.0 * _Reach);
        vec2 there = seen.xy + away * vec2(cos(angle), sin(angle));
        vec3 other = (_FromSun * vec4(vec3(there, texture(_SunShadow, there).r) * 2.0 - 1.0, 1.0)).xyz;
        vec3 way = other - place;
        float metres = max(length(way), 6.0);
        sum += texture(_Reflected, there).rgb * max(0.0, dot(outwards, way) / metres) / (metres * metres);
    }
    return sum * (0.7 * wide * wide / float(rays));
}

// The share of a whole texel that the sun reaches: a thin mast takes a little from many.
float Sun() {
    if (dot(outwards, _SunDirection.xyz) >= 0.0) return 0.0;
    vec3 across = dFdx(place) * 0.35, up = dFdy(place) * 0.35;
    return (InSun(ToSun(place + across + up, outwards)) + InSun(ToSun(place + across - up, outwards)) +
            InSun(ToSun(place - across + up, outwards)) + InSun(ToSun(place - across - up, outwards))) / 4.0;
}

void main() {
    vec3 seen = ToSun(place, outwards);
    float sun = Sun();
    // Level ground gets too little of this light to be worth the time.
    vec3 neighbours = outwards.y < 0.95 ? Neighbours(seen) * _SunColor.rgb / 3.0 : vec3(0.0);
    result = vec4(neighbours, sun);
}

#pass add twosided overall
#vertex
out vec3 place;
flat out vec3 outwards;
void main() {
    gl_Position = vec4(uv2 * 2.0 - 1.0, 0.0, 1.0);
    place = position;
    outwards = normal;
}
#fragment
in vec3 place;
flat in vec3 outwards;
void main() {
    float light = 0.0;
    for (int i = 0; i < 20; i++) {
        vec4 lamp = _Lamps[2 * i], cone = _Lamps[2 * i + 1];
        vec3 way = lamp.xyz - place;
        float metres = length(way), fade = clamp(1.0 - metres / _LampColor.a, 0.0, 1.0);
        float inCone = smoothstep(cone.w - 0.2, cone.w, -dot(cone.xyz, way) / max(metres, 0.1));
        light += lamp.w * inCone * fade * fade * max(0.0, dot(outwards, way) / max(metres, 0.1));
    }
    result = vec4(_LampColor.rgb * light, 0.0);
}

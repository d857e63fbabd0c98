// The packed models of stadium and land: one colour a face, in the light of the day, darker where little of the
// sky is seen, glowing windows at night. See platform/draw/ModelFile.h.

uniform vec4 _Primary; // a club's, where one has set its colours
uniform vec4 _Secondary;
uniform vec4 _SeatColor;
uniform float _Piece; // of a stand: 1 is its walls, 2 its roof
uniform vec4 _CladdingColor; // which can be painted; the last number says how much
uniform vec4 _RoofColor;
uniform vec4 _BoardColors[3];
uniform vec4 _Paint;
uniform vec4 _GlobalGrassTint; // of the country; see BiomeTint
uniform vec4 _GlobalDirtTint;
uniform vec4 _GlobalRoadTint;
uniform vec4 _Glow; // of lamps and windows; black by day
uniform float _FloodlightReach; // metres around the pitch, where they shine in place of the sun; 0 by day
uniform float _SnowAmount; // that lies on what looks up
uniform float _WeatherValue; // how hard it rains: what looks up is wet, and water stands on roads
uniform vec4 _PuddleTint; // what they leave of what they mirror
uniform sampler2D _RadianceTex; // the sky and the hills from above: see EnvironmentProbe
uniform float _HasRadiance;
uniform vec4 _FadeColor; // far land pales into it; its last number says how much
uniform sampler2D _LightmapTex; // see RuntimeLightmapper

#ifdef VERTEX
vec3 Mirrored(vec3 way) {
    vec2 place = way.xz / (1.0 + max(way.y, 0.0)); // what lies lower is seen at the edge
    return texelFetch(_RadianceTex, ivec2(16.0 + 15.0 * place / max(length(place), 1.0)), 0).rgb;
}
#endif

#pass
#vertex
flat out vec3 lit;
flat out vec3 shaded;
flat out vec3 glow;
out float sky;
out vec3 toSun;
centroid out vec2 baked; // never beyond the face, where others lie
out vec3 world;
flat out vec4 puddle; // what it mirrors, and how much water there is

vec3 FaceColour() {
    int slot = int(uv.x);
    if (slot > 7) {
        vec4 tint = slot == 8 ? _GlobalGrassTint : slot == 9 ? _GlobalDirtTint : _GlobalRoadTint;
        return min(colour.rgb * mix(vec3(1.0), tint.rgb, tint.a), 1.0);
    }
    if (slot == 0 && _Piece > 0.5 && uv.y < 1.5) { // not its windows
        vec4 paint = _Piece < 1.5 ? _CladdingColor : _RoofColor;
        float brightness = dot(colour.rgb, vec3(0.3, 0.59, 0.11)); // pillars and steel still stand out
        return mix(colour.rgb, paint.rgb * min(1.15 * brightness, 1.0), paint.a);
    }
    vec4 worn = slot == 1 ? _Primary : slot == 2 ? _Secondary : slot == 3 ? _SeatColor
              : slot == 7 ? _Paint : slot > 3 ? _BoardColors[slot - 4] : vec4(0.0);
    return mix(colour.rgb, worn.rgb, worn.a);
}

void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    gl_Position = toClip * place;
    float looksUp = smoothstep(0.7, 0.95, outwards.y);
    vec3 face = mix(FaceColour(), vec3(0.93, 0.95, 0.97), 0.85 * _SnowAmount * smoothstep(0.05, 0.6, outwards.y));
    face *= 1.0 - 0.2 * _WeatherValue * looksUp;
    // All that is the same for a face is done here, not for each of its pixels.
    float haze = _FadeColor.a * smoothstep(350.0, 2200.0, length(place.xz));
    lit = Faded(face * LightOn(outwards) * (1.0 - haze));
    shaded = Faded(face * LightOn(outwards, 0.0) * (1.0 - haze));
    glow = Faded(mix(uv.y > 1.5 ? _Glow.rgb * _Glow.a : vec3(0.0), _FadeColor.rgb, haze));
    // What shines shows one colour a face, as all does.
    vec3 seen = normalize(place.xyz - cameraPosition.xyz);
    vec3 mirrored = Faded(Mirrored(reflect(seen, outwards)));
    puddle = vec4(mirrored * _PuddleTint.rgb, int(uv.x) == 10 ? 0.4 * _WeatherValue * looksUp : 0.0);
    const vec3 water = vec3(0.31, 0.616, 0.651); // by which models tell it
    float away = 1.0 + min(dot(seen, outwards), 0.0), share = 0.0;
    if (uv.y > 1.5)
        share = mix(0.3, 0.75, away * away) * max(0.0, 1.0 - 2.5 * _Glow.a);
    else if (looksUp > 0.9 && distance(colour.rgb, water) < 0.01)
        share = mix(0.1, 0.6, away * away * away);
    share *= _HasRadiance * (1.0 - haze);
    lit *= 1.0 - share;
    shaded *= 1.0 - share;
    glow += share * mirrored;
    sky = uv.y > 1.5 ? uv.y - 2.0 : uv.y;
    toSun = ToSun(place.xyz, outwards);
    baked = uv2;
    world = place.xyz;
}
#fragment
flat in vec3 lit;
flat in vec3 shaded;
flat in vec3 glow;
in float sky;
in vec3 toSun;
centroid in vec2 baked;
in vec3 world;
flat in vec4 puddle;

void main() {
    // The sun reaches into corners that see little of the sky.
    float open = clamp(sky, 0.0, 1.0);
    vec3 shadow = shaded * open, light = lit * mix(open, 1.0, 0.4);
    vec4 found = vec4(0.0);
    bool isBaked = _Lightmap > 0.5 && baked.x > 0.0;
    if (isBaked) found = texture(_LightmapTex, abs(baked));
    else if (_Lightmap > 0.5) found.rgb = LampsNear(world);
    // The stands are seen from near: hard shadows become them, and only the light of neighbours is baked.
    if (!isBaked || baked.y < 0.0) found.a = InSun(toSun);
    if (_FloodlightReach > 0.0) found.a *= 1.0 - smoothstep(0.4, 1.0, length(world.xz) / _FloodlightReach);
    vec3 shown = mix(shadow, light, found.a) + 3.0 * shadow * found.rgb + glow;
    if (puddle.a > 0.0) shown = mix(shown, puddle.rgb, puddle.a * smoothstep(0.6, 0.72, Patches(world.xz)));
    result = vec4(shown, 1.0);
}

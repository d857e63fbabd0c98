// The packed models of stadium and land: one colour a face, in the light of the day, darker where little of the
// sky is seen, glowing windows at night. See platform/draw/ModelFile.h.

uniform vec4 _Primary; // a club's, where one has set its colours
uniform vec4 _Secondary;
uniform vec4 _SeatColor;
uniform float _Piece; // of a stand: 1 is its walls, 2 its roof
uniform vec4 _CladdingColor; // paint for the walls; alpha: how much of it
uniform vec4 _RoofColor;
uniform vec4 _BoardColors[3];
uniform vec4 _Paint;
uniform vec4 _GlobalGrassTint; // of the country; see BiomeTint
uniform vec4 _GlobalDirtTint;
uniform vec4 _GlobalRoadTint;
uniform vec4 _Glow; // of lamps and windows; black by day
uniform float _FloodlightReach; // metres around the pitch, where they shine in place of the sun; 0 by day
uniform float _SnowAmount; // on surfaces that face up
uniform float _WeatherValue; // how hard it rains: surfaces that face up are wet, and water stands on roads
uniform vec4 _PuddleTint; // tints what puddles reflect
uniform samplerCube _RadianceTex; // the surroundings; each level shows them as a rougher surface reflects them
uniform sampler2D _BRDFLUTTex; // how much is reflected: see EnvironmentalLightSettings
uniform float _Shine; // of inflated things, whose surface is taut
uniform vec4 _AveragedAmbientColor; // used for all sides while reflections are switched off; alpha 0: nothing is known
uniform float IBLS_ENABLED;
uniform vec4 _FadeColor; // distant land fades into this colour; alpha: how much
uniform sampler2D _LightmapTex; // see RuntimeLightmapper

#ifdef VERTEX
// What a face reflects of its surroundings, and how much of it: `share` is that seen from straight ahead.
vec4 Mirrored(vec3 seen, vec3 outwards, float share, float roughness) {
    vec2 part = texture(_BRDFLUTTex, vec2(-dot(seen, outwards), roughness)).rg;
    vec3 way = reflect(seen, outwards);
    way.y = max(abs(way.y), 0.3); // windows seen from above reflect the sky too; hills would be stains on the sea
    vec3 shown = textureLod(_RadianceTex, way, 7.0 * roughness).rgb;
    return vec4(mix(_AveragedAmbientColor.rgb, shown, IBLS_ENABLED), (share * part.r + part.g) * _AveragedAmbientColor.a);
}

// Materials are recognised by their colours.
const vec3 water = vec3(0.31, 0.616, 0.651), paving = vec3(0.886, 0.831, 0.71);
const vec3 steel = vec3(0.357, 0.416, 0.4), paleSteel = vec3(0.486, 0.541, 0.518);
bool Is(vec3 material) { return dot(abs(colour.rgb - material), vec3(1.0)) < 0.015; }
#endif

#pass
#vertex
flat out vec3 lit;
flat out vec3 shaded;
flat out vec3 glow;
out float sky;
out vec3 toSun;
centroid out vec2 baked; // never beyond the face, where other faces lie
out vec3 world;
flat out vec4 puddle; // what a puddle reflects, and how much water there is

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
    vec4 place = InWorld(position);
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
    // Reflections have one colour a face too: how strong and how rough they are.
    float wet = _WeatherValue * looksUp * (int(uv.x) == 10 ? 1.0 : Is(paving) ? 2.0 : 0.0);
    vec2 gloss = uv.y > 1.5 ? vec2(max(0.0, 1.0 - 2.5 * _Glow.a), 0.1)
               : Is(water) && looksUp > 0.9 ? vec2(1.0, 0.1)
               : Is(steel) || Is(paleSteel) ? vec2(1.0, 0.5)
               : vec2(max(wet, _Shine), 0.2);
    vec3 seen = normalize(place.xyz - cameraPosition.xyz);
    // The sky is paler near the sun, which the sea would show as wedges: so all of it reflects one side of the sky.
    if (Is(water) && looksUp > 0.9) seen.xz = vec2(0.0, length(seen.xz));
    vec4 mirrored = Mirrored(seen, outwards, uv.y > 1.5 ? 0.3 : 0.1, gloss.y);
    mirrored = vec4(Faded(mirrored.rgb), mirrored.a * gloss.x * (1.0 - haze));
    puddle = vec4(mirrored.rgb * _PuddleTint.rgb, int(uv.x) == 10 ? 0.4 * wet : 0.0);
    lit *= 1.0 - mirrored.a;
    shaded *= 1.0 - mirrored.a;
    glow += mirrored.a * mirrored.rgb;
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
    // Stands are seen from near and look better with hard shadows: only the light of their neighbours is baked.
    if (!isBaked || baked.y < 0.0) found.a = InSun(toSun);
    if (_FloodlightReach > 0.0) found.a *= 1.0 - smoothstep(0.4, 1.0, length(world.xz) / _FloodlightReach);
    vec3 shown = mix(shadow, light, found.a) + 3.0 * shadow * found.rgb + glow;
    if (puddle.a > 0.0) shown = mix(shown, puddle.rgb, puddle.a * smoothstep(0.6, 0.72, Patches(world.xz)));
    result = vec4(shown, 1.0);
}

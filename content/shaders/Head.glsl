// Is put in front of every shader. The world is left-handed: x east, y up, z north.

// Light is linear: twice the number is twice the light.
layout(std140) uniform Globals {
    vec4 _SunDirection; // the direction in which its light travels
    vec4 _SunColor; // alpha: the share that comes from all sides, as under floodlights
    vec4 _AmbientColor; // the sky's light on surfaces that face up
    vec4 _HorizonColor; // on surfaces that face sideways
    vec4 _EastColor; // how much more light there is from the east than from all around
    vec4 _NorthColor;
    vec4 _GroundColor; // on surfaces that face down
};

uniform mat4 toWorld;
uniform mat4 toClip; // from the world
uniform vec4 cameraPosition;

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec2 uv2;

// For figures that are drawn many at once: see platform/draw/FigureGroup.h.
uniform highp sampler2D _Figures;
uniform vec4 _Rows[8];
vec4 FigureTexel(int place) {
    int row = int(_Rows[gl_InstanceID / 4][gl_InstanceID % 4]);
    return texelFetch(_Figures, ivec2(place, row), 0);
}
mat4 Bone(float number) {
    int first = int(number) * 3;
    return transpose(mat4(FigureTexel(first), FigureTexel(first + 1), FigureTexel(first + 2), vec4(0.0, 0.0, 0.0, 1.0)));
}

// A mesh's point in the world. On ground that is being cleared, everything higher than its paths is put below it.
uniform vec4 _Cleared; // its middle, and half its size
vec4 InWorld(vec3 point) {
    vec4 place = toWorld * vec4(point, 1.0);
    if (place.y > 0.037 && all(lessThan(abs(place.xz - _Cleared.xy), _Cleared.zw))) place.y = -1.0;
    return place;
}
#else
layout(location = 0) out vec4 result; // multiplied with its opacity
#endif

// The factor for a surface's colour, both in the screen's values. In shadow only the sky's light is left.
vec3 LightOn(vec3 surfaceNormal, float sun) {
    vec3 around = _HorizonColor.rgb + surfaceNormal.x * _EastColor.rgb + surfaceNormal.z * _NorthColor.rgb;
    vec3 light = mix(around, surfaceNormal.y > 0.0 ? _AmbientColor.rgb : _GroundColor.rgb, abs(surfaceNormal.y));
    float facing = mix(-dot(surfaceNormal, _SunDirection.xyz), 0.7, _SunColor.a);
    light += _SunColor.rgb * max(0.0, facing) * sun;
    return pow(light, vec3(1.0 / 2.2));
}
vec3 LightOn(vec3 surfaceNormal) { return LightOn(surfaceNormal, 1.0); }

// Patches a few metres wide, with values from 0 to 1: where snow lies and water stands.
float Patches(vec2 ground) {
    vec3 waves = sin(vec3(dot(ground, vec2(0.83, 0.21)), dot(ground, vec2(-0.35, 0.77)), dot(ground, vec2(0.49, -0.66))) +
                     1.3 * sin(ground.yxy * vec3(0.31, 0.27, 0.43)));
    return 0.5 + (waves.x + waves.y + waves.z) / 6.0;
}

// The light of lamps near the ground, for whatever moves there. 1 is three times the sky's light.
uniform sampler2D _LightmapAreaTex; // see RuntimeLightmapper
uniform float _Lightmap;            // 0 while it can't be used
vec3 LampsNear(vec3 place) {
    const float reach = 330.0; // metres, as it was baked
    if (_Lightmap < 0.5) return vec3(0.0);
    return texture(_LightmapAreaTex, place.xz / (2.0 * reach) + 0.5).rgb * clamp(2.0 - place.y / 4.0, 0.0, 1.0);
}

// In the builder, everything but the stand that is being chosen gets darker and less colourful.
uniform float _SelectionFadeAmount;
vec3 Faded(vec3 shown) {
    float grey = dot(shown, vec3(0.3, 0.59, 0.11));
    return mix(shown, 0.25 * shown + 0.35 * grey, _SelectionFadeAmount);
}

// The shadow map that SunShadow has drawn. Without it everything is in the sun.
uniform highp sampler2D _SunShadow; // highp: otherwise graphics cards may round its values
uniform mat4 _ToSun;

// A point's place in the shadow map, a little off the surface, which must not shade itself.
vec3 ToSun(vec3 place, vec3 surfaceNormal) {
    return (_ToSun * vec4(place + surfaceNormal * 0.25, 1.0)).xyz * 0.5 + 0.5;
}

float IsLit(ivec2 texel, float depth) { return step(depth - 0.0006, texelFetch(_SunShadow, texel, 0).r); }

// The share of the sun that reaches a place, 0 to 1. Where floodlights shine from all sides, the others reach into the
// shadow of one.
#ifdef SHADOWS
float InSun(vec3 place) {
    if (any(greaterThan(abs(place.xy - 0.5), vec2(0.499)))) return 1.0;
    vec2 texel = place.xy * vec2(textureSize(_SunShadow, 0)) - 0.5;
    ivec2 first = ivec2(max(texel, 0.0)), next = min(first + 1, textureSize(_SunShadow, 0) - 1);
    vec2 part = fract(texel);
    float low = mix(IsLit(first, place.z), IsLit(ivec2(next.x, first.y), place.z), part.x);
    float high = mix(IsLit(ivec2(first.x, next.y), place.z), IsLit(next, place.z), part.x);
    return mix(mix(low, high, part.y), 1.0, 1.4 * _SunColor.a);
}
#else
float InSun(vec3 place) { return 1.0; }
#endif

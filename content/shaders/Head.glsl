// Stands before every shader. The world is left-handed: x east, y up, z north.

// Light is linear: twice the number is twice the light.
layout(std140) uniform Globals {
    vec4 _SunDirection; // the way its light goes
    vec4 _SunColor;
    vec4 _AmbientColor; // the sky's light, on what looks up
    vec4 _HorizonColor; // on what looks to the side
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
#else
layout(location = 0) out vec4 result; // multiplied with its opacity
#endif

// What a surface's colour is multiplied with, both as the screen shows them.
vec3 LightOn(vec3 surfaceNormal) {
    vec3 light = mix(_HorizonColor.rgb, _AmbientColor.rgb, clamp(surfaceNormal.y, 0.0, 1.0));
    light *= 1.0 + 0.5 * min(surfaceNormal.y, 0.0); // the ground gives back half
    light += _SunColor.rgb * max(0.0, -dot(surfaceNormal, _SunDirection.xyz));
    return pow(light, vec3(1.0 / 2.2));
}

// Cloth in the home club's colours, some of it in the wind: see stadium/world/StandFlags.cpp.

uniform vec4 _TeamAColor;
uniform vec4 _TeamASecondaryColor;
uniform float _Time;

#pass twosided
#vertex
flat out vec3 shade;
void main() {
    float beat = _Time * 5.0 + uv2.x * 40.0 - uv.y * 2.6;
    vec3 place = position + uv.y * vec3(0.0, 0.1 * sin(beat * 0.6), 0.3 * sin(beat));
    vec4 world = toWorld * vec4(place, 1.0);
    gl_Position = toClip * world;
    vec3 cloth = uv.x < 0.5 ? colour.rgb : uv.x < 1.5 ? _TeamAColor.rgb : _TeamASecondaryColor.rgb;
    // Different shades make the folds visible.
    float sun = InSun(ToSun(world.xyz, vec3(0.0, 1.0, 0.0)));
    shade = cloth * LightOn(vec3(0.0, 1.0, 0.0), sun) * (1.0 - 0.16 * min(uv.y * 3.0, 1.0) * (0.5 + 0.5 * cos(beat)));
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

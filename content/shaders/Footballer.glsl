// Figures that follow their bones, many at once: see platform/draw/FigureGroup.h. One colour a face; a figure is in
// shadow as a whole.

uniform float _FirstColour;

#pass
#vertex
flat out vec3 shade;

void main() {
    mat4 root = Bone(0.0);
    mat4 bones = Bone(uv2.x) * (1.0 - fract(uv2.y)) + Bone(uv2.y) * fract(uv2.y);
    gl_Position = toClip * (bones * vec4(position, 1.0));
    vec3 outwards = normalize(mat3(bones) * normal);
    float sun = mix(0.45, 1.0, InSun(ToSun(root[3].xyz, vec3(0.0, 1.0, 0.0)))); // no figure is lost in a shadow
    // Lamps light a figure from all sides, and the ground only from above.
    vec3 light = mix(LightOn(outwards, sun), LightOn(vec3(0.0, 1.0, 0.0), sun), 0.45);
    light += 5.0 * LampsNear(root[3].xyz) * LightOn(outwards, 0.0);
    shade = FigureTexel(int(_FirstColour + uv.x)).rgb * light * mix(uv.y, 1.0, 0.5);
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

// Figures that follow their bones, many at once: see platform/draw/FigureGroup.h. One colour a face; who stands
// in a shadow is all in it.

uniform highp sampler2D _Figures;
uniform vec4 _Rows[8];
uniform float _FirstColour;

#pass
#vertex
flat out vec3 shade;

vec4 Texel(int place) {
    int row = int(_Rows[gl_InstanceID / 4][gl_InstanceID % 4]);
    return texelFetch(_Figures, ivec2(place, row), 0);
}
mat4 Bone(float number) {
    int first = int(number) * 3;
    return transpose(mat4(Texel(first), Texel(first + 1), Texel(first + 2), vec4(0.0, 0.0, 0.0, 1.0)));
}

void main() {
    mat4 root = Bone(0.0);
    mat4 bones = Bone(uv2.x) * (1.0 - fract(uv2.y)) + Bone(uv2.y) * fract(uv2.y);
    gl_Position = toClip * (bones * vec4(position, 1.0));
    vec3 outwards = normalize(mat3(bones) * normal);
    float sun = InSun(ToSun(root[3].xyz, vec3(0.0, 1.0, 0.0)));
    shade = Texel(int(_FirstColour + uv.x)).rgb * LightOn(outwards, sun) * mix(uv.y, 1.0, 0.5);
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

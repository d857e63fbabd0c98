// One colour per face, on a mesh that follows its bones.

uniform vec4 _Bones[96]; // three rows of a matrix for each

mat4 Bone(float number) {
    int row = int(number) * 3;
    return transpose(mat4(_Bones[row], _Bones[row + 1], _Bones[row + 2], vec4(0.0, 0.0, 0.0, 1.0)));
}

#pass
#vertex
flat out vec3 shade;
void main() {
    mat4 bones = Bone(uv2.x) * (1.0 - fract(uv2.y)) + Bone(uv2.y) * fract(uv2.y);
    gl_Position = toClip * (toWorld * (bones * vec4(position, 1.0)));
    shade = colour.rgb * LightOn(normalize(mat3(toWorld) * mat3(bones) * normal));
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

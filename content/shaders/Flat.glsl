// One colour per face, worked out at its corners.

#pass
#vertex
flat out vec3 shade;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    shade = colour.rgb * LightOn(normalize(mat3(toWorld) * normal));
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

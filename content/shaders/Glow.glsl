// A light in the air: white-hot in its middle, soft at its edge. It brightens what lies behind it.

#pass blend twosided
#vertex
out vec4 shade;
out vec2 corner;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    shade = vec4(colour.rgb * colour.a, colour.a);
    corner = uv;
}
#fragment
in vec4 shade;
in vec2 corner;
void main() {
    float near = max(0.0, 1.0 - dot(corner, corner));
    float edge = near * near, core = edge * edge * edge;
    result = vec4(shade.rgb * edge + 0.6 * shade.a * core, 0.3 * shade.a * edge);
}

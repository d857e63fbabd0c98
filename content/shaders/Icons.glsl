// A picture as it is, with what lies behind showing through.

#pass blend twosided
#vertex
out vec2 pictureUv;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    pictureUv = uv;
}
#fragment
uniform sampler2D _BaseMap;
in vec2 pictureUv;
void main() { result = texture(_BaseMap, pictureUv); }

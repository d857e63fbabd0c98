// A picture as it is, over the whole target.

#pass twosided overall
#vertex
out vec2 pictureUv;
void main() {
    gl_Position = vec4(position.xy, 0.0, 1.0);
    pictureUv = uv;
}
#fragment
uniform sampler2D _MainTex;
in vec2 pictureUv;
void main() { result = texture(_MainTex, pictureUv); }

// A picture without its colours, over the whole target.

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
void main() {
    vec4 found = texture(_MainTex, pictureUv);
    result = vec4(vec3(dot(found.rgb, vec3(0.3, 0.59, 0.11))), found.a);
}

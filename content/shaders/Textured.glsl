// A picture on a lit surface.

#pass
#vertex
out vec2 pictureUv;
out vec3 light;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    pictureUv = uv;
    light = colour.rgb * LightOn(normalize(mat3(toWorld) * normal));
}
#fragment
uniform sampler2D _BaseMap;
in vec2 pictureUv;
in vec3 light;
void main() { result = vec4(texture(_BaseMap, pictureUv).rgb * light, 1.0); }

// A kit's cloth: a pattern in the kit's three colours, where its picture has red, green and blue, and on it what is
// printed. Front and back have the same pattern, but each its own half of the print.

uniform sampler2D _MaskTex;
uniform sampler2D _OverlayTex;
uniform vec4 _Primary;
uniform vec4 _Secondary;
uniform vec4 _Tertiary;

#pass
#vertex
out vec2 clothUv;
out vec3 lit;
out vec3 keyColour;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    gl_Position = toClip * place;
    clothUv = uv;
    keyColour = colour.rgb;
    lit = LightOn(normalize(mat3(toWorld) * normal));
}
#fragment
in vec2 clothUv;
in vec3 lit;
in vec3 keyColour;
void main() {
    vec4 pattern = texture(_MaskTex, vec2(fract(clothUv.x * 2.0), clothUv.y));
    vec3 key = pattern.a > 0.1 ? pattern.rgb / pattern.a : vec3(1.0, 0.0, 0.0);
    key *= keyColour;
    vec3 cloth = key.r * _Primary.rgb + key.g * _Secondary.rgb + key.b * _Tertiary.rgb;
    vec4 print = texture(_OverlayTex, clothUv);
    result = vec4((cloth * (1.0 - print.a) + print.rgb) * lit, 1.0);
}

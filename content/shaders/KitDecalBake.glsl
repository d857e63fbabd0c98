// Draws a mesh as it is laid out in its own texture, with a picture projected on it through a box: see KitBaker.

uniform mat4 _DecalProjection; // of the box
uniform mat4 _DecalView;       // from the world into the box
uniform vec4 _DecalForward;    // the direction in which the picture is projected
uniform sampler2D _MainTex;
uniform float _UseTextureColor; // 1: only the picture's shape, in this colour
uniform vec4 _TextureColor;
uniform vec4 _EdgeColor; // around prints in one colour; alpha 0: no edge
uniform float _EdgeWidth; // as a share of the picture

#pass blend twosided
#vertex
out vec3 inBox;
out float facing;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    inBox = (_DecalProjection * _DecalView * place).xyz;
    facing = -dot(normalize(mat3(toWorld) * normal), _DecalForward.xyz);
    gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
#fragment
in vec3 inBox;
in float facing;
void main() {
    if (facing <= 0.0 || any(greaterThan(abs(inBox), vec3(1.0)))) discard;
    vec2 at = inBox.xy * 0.5 + 0.5;
    vec4 picture = texture(_MainTex, at);
    result = mix(picture, vec4(_TextureColor.rgb * picture.a, picture.a), _UseTextureColor);
    // If a small copy of the picture, a pixel of which is as wide as the edge, has nothing here, then nothing is near.
    float small = log2(float(textureSize(_MainTex, 0).x) / 32.0);
    int looks = picture.a < 1.0 && textureLod(_MainTex, at, small).a > 0.0 ? int(16.0 * _EdgeColor.a) : 0;
    float near = picture.a;
    for (int i = 0; i < looks; i++) {
        float angle = float(i) * 0.3927;
        near = max(near, texture(_MainTex, at + vec2(cos(angle), sin(angle)) * _EdgeWidth).a);
    }
    result += vec4(_EdgeColor.rgb, 1.0) * near * (1.0 - picture.a) * _EdgeColor.a;
}

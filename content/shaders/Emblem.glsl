// A cloth in a club's first colour with its emblem on it, see EmblemRender.

uniform sampler2D _TeamEmblemTex;
uniform vec4 _Primary;

#pass twosided
#vertex
out vec2 place;
flat out vec3 light;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    place = uv;
    light = LightOn(normalize(mat3(toWorld) * normal));
}
#fragment
in vec2 place;
flat in vec3 light;
void main() {
    // The cloth is one and a half times as high as it is wide.
    vec2 at = (vec2(place.x, place.y * 1.5 - 0.25) - 0.5) * 1.02 + 0.5;
    vec4 emblem = any(greaterThan(abs(at - 0.5), vec2(0.5))) ? vec4(0.0) : texture(_TeamEmblemTex, at);
    result = vec4((_Primary.rgb * (1.0 - emblem.a) + emblem.rgb) * light, 1.0);
}

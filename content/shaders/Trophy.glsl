// Trophies and what belongs to them: one colour a face, some of them a club's. No shadow falls on them.

uniform vec4 _TrophyPrimaryColor;
uniform vec4 _TrophySecondaryColor;

#pass twosided
#vertex
flat out vec3 lit;
void main() {
    vec4 place = toWorld * vec4(position, 1.0);
    vec3 outwards = normalize(mat3(toWorld) * normal);
    if (dot(outwards, cameraPosition.xyz - place.xyz) < 0.0) outwards = -outwards;
    gl_Position = toClip * place;
    int slot = int(uv.x);
    vec3 face = slot == 1 ? _TrophyPrimaryColor.rgb : slot == 2 ? _TrophySecondaryColor.rgb : colour.rgb;
    lit = face * LightOn(outwards);
}
#fragment
flat in vec3 lit;
void main() { result = vec4(lit, 1.0); }

// Trophies and what belongs to them: one colour a face, some of them a club's. No shadow falls on them.

uniform vec4 _TrophyPrimaryColor;
uniform vec4 _TrophySecondaryColor;
// The room that metal reflects, and its average, with alpha 1 if there is such a room: see Trophy
uniform samplerCube _Local_RadianceTex;
uniform vec4 _Local_AveragedAmbientColor;
uniform float IBLS_ENABLED;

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
    vec3 seen = normalize(place.xyz - cameraPosition.xyz);
    vec3 mirrored = 0.9 * face * textureLod(_Local_RadianceTex, reflect(seen, outwards), 0.0).rgb;
    lit = mix(lit, 0.45 * lit + 0.8 * mirrored, IBLS_ENABLED * _Local_AveragedAmbientColor.a);
}
#fragment
flat in vec3 lit;
void main() { result = vec4(lit, 1.0); }

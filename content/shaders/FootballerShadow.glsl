// The shadows of figures on the ground. A figure that is in shadow itself has none.

#pass blend twosided once
#vertex
flat out float darkness;

void main() {
    vec3 ground = Bone(0.0)[3].xyz;
    vec3 place = (Bone(uv2.x) * vec4(position, 1.0)).xyz;
    float height = max(place.y - 0.02, 0.0);
    place -= _SunDirection.xyz * (height / min(_SunDirection.y, -0.1));
    gl_Position = toClip * vec4(place.x, 0.02, place.z, 1.0);
    vec3 up = vec3(0.0, 1.0, 0.0);
    darkness = (1.0 - LightOn(up, 0.0).g / LightOn(up, 1.0).g) * InSun(ToSun(ground, up));
}
#fragment
flat in float darkness;
void main() { result = vec4(0.0, 0.0, 0.0, darkness); }

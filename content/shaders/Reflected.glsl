// The sunlight that surfaces reflect, seen from the sun.

#pass twosided
#vertex
flat out vec3 reflected;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    vec3 outwards = normalize(mat3(toWorld) * normal);
    reflected = pow(colour.rgb, vec3(2.2)) * max(0.0, -dot(outwards, _SunDirection.xyz));
}
#fragment
flat in vec3 reflected;
void main() { result = vec4(reflected, 1.0); }

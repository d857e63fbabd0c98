// The shadow of a kit on the wall behind it, which is always opposite the camera.

#pass blend twosided once
#vertex
void main() {
    vec3 place = (toWorld * vec4(position, 1.0)).xyz, way = _SunDirection.xyz;
    vec3 across = normalize(vec3(-cameraPosition.x, 0.0, -cameraPosition.z));
    place += way * ((0.445 - dot(place, across)) / dot(way, across));
    gl_Position = toClip * vec4(place, 1.0);
}
#fragment
void main() { result = vec4(0.03, 0.02, 0.0, 0.26); }

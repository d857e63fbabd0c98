// Which club controls the pitch where: each place has the colour of the cells around it, the nearest most of all.

#pass blend twosided
#vertex
out vec2 place;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    place = uv;
}
#fragment
uniform vec4 _TeamPossessionArray[18]; // place of the cell, 1 for the home club to -1 for the other one
uniform float _TeamPossessionArray_Length;
uniform float _HaveChangedEnds;
uniform vec4 _ColorA;
uniform vec4 _ColorB;
in vec2 place;
void main() {
    vec2 here = vec2(mix(1.0 - place.x, place.x, _HaveChangedEnds), place.y);
    float sum = 0.0, weights = 0.0;
    for (int i = 0; i < int(_TeamPossessionArray_Length); i++) {
        vec2 way = (here - _TeamPossessionArray[i].xy) * vec2(1.5, 1.0);
        float weight = exp(-dot(way, way) * 28.0);
        sum += _TeamPossessionArray[i].z * weight;
        weights += weight;
    }
    float owner = sum / max(weights, 0.0001);
    float edge = 1.0 - smoothstep(0.0, 0.12, abs(owner));
    vec3 colour = mix(mix(_ColorB.rgb, _ColorA.rgb, smoothstep(-0.25, 0.25, owner)), vec3(1.0), edge * 0.6);
    float opacity = 0.34 + 0.2 * edge;
    result = vec4(colour * opacity, opacity);
}

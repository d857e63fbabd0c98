// How far a surface is, in two channels: for shadows.

#pass twosided
#vertex
void main() { gl_Position = toClip * (toWorld * vec4(position, 1.0)); }
#fragment
void main() {
    float steps = gl_FragCoord.z * 255.0;
    result = vec4(floor(steps) / 255.0, fract(steps), 0.0, 1.0);
}

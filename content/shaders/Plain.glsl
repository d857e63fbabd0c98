// The colours of the corners as they are, without light.

#pass blend twosided
#vertex
out vec4 shade;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    shade = vec4(colour.rgb * colour.a, colour.a);
}
#fragment
in vec4 shade;
void main() { result = shade; }

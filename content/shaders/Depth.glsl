// Only how far a surface is: for shadows.

#pass twosided
#vertex
void main() { gl_Position = toClip * (toWorld * vec4(position, 1.0)); }
#fragment
void main() {}

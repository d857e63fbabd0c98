// Only how far a surface is: for shadows.

#pass twosided
#vertex
void main() { gl_Position = toClip * InWorld(position); }
#fragment
void main() {}

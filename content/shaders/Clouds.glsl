// Clouds in the colours of the hour and the weather: the lighter a face of the model, the more it has of their tops.

uniform vec4 _CloudTopColor;
uniform vec4 _CloudBottomColor;

#pass
#vertex
flat out vec3 shade;
void main() {
    gl_Position = toClip * (toWorld * vec4(position, 1.0));
    shade = mix(_CloudBottomColor.rgb, _CloudTopColor.rgb, colour.r);
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

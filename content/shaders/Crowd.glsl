// Spectators in their seats: see stadium/world/CrowdController.h.

uniform highp sampler2D _Seats;
uniform float _FirstSeat;
uniform float _Step; // 1: every seat is drawn, 2: every second one, and so on
uniform vec4 _TeamAColor;
uniform vec4 _TeamASecondaryColor;
uniform vec4 _TeamBColor;
uniform vec4 _TeamBSecondaryColor;
uniform float _HomeCrowdExcitement;
uniform float _AwayCrowdExcitement;
uniform float _CrowdThreshold;
uniform float _AwayCrowdThreshold;
uniform float _Time;

#pass
#vertex
flat out vec3 shade;

vec4 Texel(int number) { return texelFetch(_Seats, ivec2(number % 1024, number / 1024), 0); }

vec3 ShirtColour(float chance, vec3 first, vec3 second) {
    vec3 pale = mix(vec3(0.93, 0.89, 0.8), vec3(0.55, 0.6, 0.66), fract(chance * 37.0));
    vec3 worn = chance < 0.5 ? first : chance < 0.72 ? second : pale;
    return mix(worn, vec3(0.95, 0.92, 0.85), 0.22) * (0.9 + 0.2 * fract(chance * 91.0));
}

void main() {
    int number = (int(_FirstSeat) + int(float(gl_InstanceID) * _Step)) * 2;
    vec4 seat = Texel(number), look = Texel(number + 1);
    bool isAway = look.z > 0.5;
    if (seat.w > 0.8 * (isAway ? _AwayCrowdThreshold : _CrowdThreshold)) {
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0); // an empty seat
        return;
    }
    float excitement = isAway ? _AwayCrowdExcitement : _HomeCrowdExcitement;
    float joy = smoothstep(0.0, 0.35, excitement - 0.25 * seat.w);
    float beat = _Time * (7.0 + 3.0 * seat.w) + seat.w * 40.0;
    vec3 place = position;
    if (uv.x > 3.5) place.y += joy * 0.62;
    place.y += joy * (0.28 + 0.42 * abs(sin(beat))) + 0.02 * sin(_Time * 1.7 + seat.w * 60.0);
    place.x += 0.03 * sin(_Time * 1.1 + look.w * 50.0);
    mat3 turn = mat3(look.y, 0.0, -look.x, 0.0, 1.0, 0.0, look.x, 0.0, look.y);
    vec3 world = seat.xyz + turn * place;
    gl_Position = toClip * vec4(world, 1.0);

    vec3 skin = mix(vec3(0.92, 0.74, 0.58), vec3(0.45, 0.29, 0.2), fract(look.w * 13.0) * fract(look.w * 7.0));
    vec3 hair = mix(vec3(0.16, 0.11, 0.09), vec3(0.72, 0.52, 0.28), fract(look.w * 29.0) * fract(look.w * 3.0));
    vec3 shirt = isAway ? ShirtColour(look.w, _TeamBColor.rgb, _TeamBSecondaryColor.rgb)
                        : ShirtColour(look.w, _TeamAColor.rgb, _TeamASecondaryColor.rgb);
    vec3 face = uv.x < 1.5 ? shirt : uv.x < 2.5 ? skin : uv.x < 3.5 ? hair : mix(shirt, skin, 0.6);
    vec3 outwards = turn * normal;
    shade = face * LightOn(outwards, InSun(ToSun(seat.xyz + vec3(0.0, 1.0, 0.0), vec3(0.0, 1.0, 0.0)))) * 0.95;
}
#fragment
flat in vec3 shade;
void main() { result = vec4(shade, 1.0); }

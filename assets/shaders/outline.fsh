// A line around the picture, `u_radius` wide as a share of the texture. It shows where the opacities of the
// eight points around add up to more than `u_threshold`.
uniform float u_radius;
uniform float u_threshold;
uniform vec3 u_outlineColor;

vec4 look(vec2 at) {
    float around = 0.0;
    for (int i = 0; i < 8; ++i) {
        float angle = 0.7853982 * float(i);
        around += picture(at + u_radius * vec2(cos(angle), sin(angle))).a;
    }
    vec4 color = picture(at);
    return around > u_threshold ? color + vec4(u_outlineColor, 1.0) * (1.0 - color.a) : color;
}

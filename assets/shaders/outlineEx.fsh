// A soft line around letters, `u_outlineSize` wide in shares of the picture's width and height. Points more
// transparent than `u_threshold` cast none.
uniform float u_threshold;
uniform vec2 u_outlineSize;
uniform vec4 u_outlineColor;

vec4 look(vec2 at) {
    float around = 0.0;
    for (int i = 0; i < 16; ++i) {
        float angle = 0.3926991 * float(i);
        vec2 way = u_outlineSize * vec2(cos(angle), sin(angle));
        around = max(around, max(picture(at + way).a, picture(at + 0.5 * way).a));
    }
    vec4 color = picture(at);
    float line = smoothstep(u_threshold, 1.0, around) * u_outlineColor.a * (1.0 - color.a);
    return color + vec4(u_outlineColor.rgb, 1.0) * line;
}

// Cast in gold.
vec4 look(vec2 at) {
    vec4 color = picture(at);
    float light = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    vec3 gold = vec3(1.0, 0.78, 0.25) * light * 1.3 + vec3(0.2, 0.1, 0.0) * color.a;
    return vec4(min(gold, vec3(color.a)), color.a);
}

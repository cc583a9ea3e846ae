// Frozen: pale blue, with the picture's light and shade.
vec4 look(vec2 at) {
    vec4 color = picture(at);
    float light = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    vec3 ice = vec3(0.35, 0.75, 1.0) * light + vec3(0.0, 0.1, 0.25) * color.a;
    return vec4(min(mix(color.rgb, ice, 0.8), vec3(color.a)), color.a);
}

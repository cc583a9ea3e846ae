// Frozen: with the picture's light and shade, and far paler than the blue cloth of the player's camp.
vec4 look(vec2 at) {
    vec4 color = picture(at);
    float light = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    vec3 ice = vec3(0.7, 0.8, 0.7) * light + vec3(0.3, 0.52, 0.68) * color.a;
    return vec4(min(mix(color.rgb, ice, 0.85), vec3(color.a)), color.a);
}

/*
 * Makes shaders from a resource file or from the two pieces of code below; numbers reach the code
 * as parameters named like its uniforms.
 */
#include "engine/drawing/Shader.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <numbers>

std::shared_ptr<const Shader> Shader::fromFile(std::string_view name, Parameters parameters) {
    std::optional<std::string> code = engine().resources().read(name);
    if (!code) {
        log::warn("no shader ", name);
        return nullptr;
    }
    return std::make_shared<Shader>(std::string(name), *std::move(code), std::move(parameters));
}

std::shared_ptr<const Shader> Shader::grey() {
    // The weights add up to 1, so white stays white. A weighted sum of premultiplied colours is
    // premultiplied too, so alpha needs no division.
    static constexpr auto code = R"(
vec4 look(vec2 at) {
    vec4 color = picture(at);
    return vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);
}
)";
    return std::make_shared<Shader>("grey", code);
}

// Around the grey axis of the colour cube; brightness stays as it is, so the result needs to be kept in
// range.
std::shared_ptr<const Shader> Shader::hue(float degrees) {
    // 0.57735 is 1/√3, which gives the axis length 1, as the rotation needs. The upper limit is
    // alpha, because no premultiplied channel may exceed it.
    static constexpr auto code = R"(
uniform float angle;
vec4 look(vec2 at) {
    const vec3 grey = vec3(0.57735);
    vec4 color = picture(at);
    vec3 turned = color.rgb * cos(angle) + cross(grey, color.rgb) * sin(angle) +
                  grey * dot(grey, color.rgb) * (1.0 - cos(angle));
    return vec4(clamp(turned, 0.0, color.a), color.a);
}
)";
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return std::make_shared<Shader>("hue", code, Parameters{{"angle", {angle}}});
}

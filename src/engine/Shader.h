#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// Another look for pictures: a few lines in the shading language of OpenGL ES 3.0, with parameters.
///
/// The code defines `vec4 look(vec2 at)`. `picture(at)` reads the picture, `texel` is the way to the next
/// texel; each parameter is there under its name as float, vec2, vec3 or vec4. Colours are premultiplied.
class Shader {
public:
    using Parameters = std::map<std::string, std::vector<float>>;

    explicit Shader(std::string code, Parameters parameters = {})
        : code_(std::move(code)), parameters_(std::move(parameters)) {}

    static std::shared_ptr<const Shader> grey();
    /// Turns all colours around the colour circle.
    static std::shared_ptr<const Shader> hue(float degrees);

    const std::string& code() const { return code_; }
    const Parameters& parameters() const { return parameters_; }
    friend bool operator==(const Shader&, const Shader&) = default;

private:
    std::string code_;
    Parameters parameters_;
};

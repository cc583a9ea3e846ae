#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// Another look for pictures: a few lines in the shading language of OpenGL ES 3.0, with parameters.
///
/// The code defines `vec4 look(vec2 at)`. `picture(at)` reads the picture, `texel` is the way to the next
/// texel; parameters arrive in uniforms of their names. Colours are premultiplied. Faulty code is logged and
/// shows the plain picture.
class Shader {
public:
    using Parameters = std::map<std::string, std::vector<float>>;

    /// The name is for the log.
    Shader(std::string name, std::string code, Parameters parameters = {})
        : name_(std::move(name)), code_(std::move(code)), parameters_(std::move(parameters)) {}

    /// From a file of the resources. Nothing, the plain look, when there is none.
    static std::shared_ptr<const Shader> fromFile(std::string_view name, Parameters parameters = {});
    static std::shared_ptr<const Shader> grey();
    /// Turns all colours around the colour circle.
    static std::shared_ptr<const Shader> hue(float degrees);

    const std::string& name() const { return name_; }
    const std::string& code() const { return code_; }
    const Parameters& parameters() const { return parameters_; }
    friend bool operator==(const Shader&, const Shader&) = default;

private:
    std::string name_;
    std::string code_;
    Parameters parameters_;
};

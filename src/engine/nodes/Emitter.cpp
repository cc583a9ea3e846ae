/*
 * Keeps a list of particles that age, die and are replaced at a steady rate, and draws each from
 * its age alone. step() changes the list, draw() only reads it. After finishAfter() no more are
 * born, and the node removes itself once the list is empty.
 */
#include "engine/nodes/Emitter.h"

#include "base/Json.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/GeometryFields.h"
#include "engine/Resources.h"
#include "engine/drawing/Canvas.h"
#include "engine/drawing/Pictures.h"

#include <algorithm>
#include <cmath>
#include <numbers>

template <>
Fields<EmitterOptions> fieldsOf() {
    return {
        {"image", &EmitterOptions::image, required}, {"rate", &EmitterOptions::rate},
        {"seconds", &EmitterOptions::seconds},       {"speed", &EmitterOptions::speed},
        {"spread", &EmitterOptions::spread},         {"startScale", &EmitterOptions::startScale},
        {"endScale", &EmitterOptions::endScale},     {"rotation", &EmitterOptions::rotation},
        {"opacity", &EmitterOptions::opacity},
    };
}

EmitterOptions EmitterOptions::fromFile(std::string_view name) {
    const JsonResult json = readJson(engine().resources().read(name).value_or(""));
    if (!json) log::error(name, ": ", json.error);
    const auto options = json ? readRecord<EmitterOptions>(json.data, std::string(name)) : std::nullopt;
    // A rate of 0 emits nothing and keeps the constructor from asking for a picture without a
    // name.
    return options.value_or(EmitterOptions{.rate = 0});
}

Emitter::Emitter(EmitterOptions options, Size area)
    : options_(std::move(options)), random_(static_cast<std::uint64_t>(options_.rate)) {
    if (options_.rate > 0) picture_ = engine().pictures().get(options_.image);
    setSize(area);
    every(0, [this] { step(engine().frameLength()); });
}

void Emitter::finishAfter(float seconds) {
    after(seconds, [this] { emits_ = false; });
}

void Emitter::step(float seconds) {
    seconds = std::min(seconds, options_.seconds);  // a long pause brings no flood
    for (Particle& particle : particles_) particle.age += seconds;
    // Runs before draw(), which divides the age by the lifetime and so gets a life below 1.
    std::erase_if(particles_, [this](const Particle& particle) { return particle.age >= options_.seconds; });
    if (!emits_ && particles_.empty()) return remove();

    const auto share = [this] { return float(random_.share()); };
    // The fraction is carried over: at a rate of 10 and 60 frames a second each frame adds about
    // 0.17, so a particle is born in about every sixth one. When emitting has ended, the rest
    // stays below 1 and yields none.
    for (due_ += emits_ ? options_.rate * seconds : 0; due_ >= 1; --due_)
        particles_.push_back({size().at({share(), share()}), 1 - options_.spread * share(), 0});
}

void Emitter::draw(Canvas& canvas) {
    constexpr float pi = std::numbers::pi_v<float>;
    const Transform placed = canvas.placed();
    const float cos = std::cos(options_.rotation * pi / 180), sin = std::sin(options_.rotation * pi / 180);
    const auto [width, height] = picture_.size;
    for (const Particle& particle : particles_) {
        const float life = particle.age / options_.seconds;
        const float scale = particle.factor * std::lerp(options_.startScale, options_.endScale, life);
        // Speed 100, factor 1 and a life of 2 seconds lead from 100 points before the middle to
        // 100 points beyond it.
        const Vec2 at =
            particle.middle + options_.speed * (particle.factor * (life - 0.5f) * options_.seconds);
        // The sine is 0 at birth and death and 1 at half the life, which makes the fading.
        canvas.place(placed * Transform{scale * cos, -scale * sin, scale * sin, scale * cos, at.x, at.y},
                     tint(), options_.opacity * std::sin(life * pi) * opacity() / 255);
        canvas.picture(picture_, {-width / 2, -height / 2, width, height});
    }
}

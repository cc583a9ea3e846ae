#pragma once

#include "ui/widgets/QVLabel.h"

#include <memory>

struct ShowMsgOptions {
    Words label;
    std::string font;
    float size = QVFont::qv_20;
    Color color = QVColor::ricewhite;
};

/// A gain or a loss that floats off: "+120".
///
///     auto& gain = add(createShowMsg({.label = Finished{"+120"}, .color = QVColor::green}));
///     gain.setPosition(where);
///     gain.motion(where + Vec2{0, 60});
class QVShowMsg : public Node {
public:
    explicit QVShowMsg(ShowMsgOptions options);

    /// Rises to `target` and, if it `vanishes`, fades. The caller may start it at scale 0.
    void motion(Vec2 target, bool vanishes = true);
    /// If it `vanishes`, swells and fades in place; otherwise rises to `target` and stays.
    void motion2(Vec2 target, bool vanishes = true);

private:
    Label* text_;
};

inline std::unique_ptr<QVShowMsg> createShowMsg(ShowMsgOptions options) {
    return std::make_unique<QVShowMsg>(std::move(options));
}

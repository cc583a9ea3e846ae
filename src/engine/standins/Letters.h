#pragma once

#include "engine/Geometry.h"
#include "engine/standins/Sketch.h"

#include <memory>
#include <mutex>
#include <string>
#include <string_view>

class Typeface;

/// Writes ids and symbols on stand-ins, from any thread.
class Letters {
public:
    /// Without a font nothing is written.
    explicit Letters(const std::string& fontPath);
    ~Letters();

    /// Whether the font has every character of the text.
    bool canWrite(std::string_view text) const;
    /// Fills the box as far as the text's form lets it, with a dark edge.
    void fit(Image& image, std::string_view text, const Rect& box, const Paint& paint) const;
    /// An id in up to three lines, broken where its words end.
    void writeId(Image& image, std::string_view id, const Rect& box, Color color) const;

private:
    struct Ink {
        Vec2 centre;  ///< from the centre of the line
        Size size;
    };
    Ink measure(std::string_view text) const;

    std::unique_ptr<Typeface> face_;
    mutable std::mutex oneAtATime_;
};

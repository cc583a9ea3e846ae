#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// What a scene shows at this moment: its visible nodes from back to front, with what each of them draws.
/// Valid until the next frame.
class Sight {
public:
    /// One letter, picture or filled box.
    struct Stroke {
        Rect box;         ///< on the screen
        float opacity;    ///< 0 to 255
        Picture picture;  ///< empty for letters and filled boxes
        Transform screenToPicture;
    };

    struct Thing {
        Node* node;
        Rect box;                  ///< on the screen
        std::optional<Rect> clip;  ///< set for the content of scroll views and other clipping nodes
        std::optional<std::string> text;
        std::vector<Stroke> strokes;
        Rect ink;  ///< around all strokes

        Rect clipped(const Rect& rect) const { return clip ? rect.intersection(*clip) : rect; }
    };

    explicit Sight(Node& scene) { collect(scene, {}, std::nullopt, 1); }

    const std::vector<Thing>& things() const { return things_; }
    /// Whether the thing's picture hides or clearly darkens what lies behind this point. Texts never do.
    bool covers(const Thing& thing, Vec2 point) const;

private:
    void collect(Node& node, const Transform& parent, std::optional<Rect> clip, float fade);
    float opacityAt(const Stroke& stroke, Vec2 point) const;

    std::vector<Thing> things_;
    mutable std::map<const Texture*, Image> images_;
};

/// The names of the node and its parents, for messages: "ShipView.cargo.btnOk". A screen without a name goes
/// by its class.
std::string pathOf(const Node& node);

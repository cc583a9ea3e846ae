#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <string_view>

class Label;
class QVButton;

enum class FRAME_STYLE { eMin, eMid, eMidEx1, eBig };

/// The decorated border of a dialog: a band with the title and the close button, and room for the content.
class FrameLayout : public Node {
public:
    /// The size of a frame: the style's default if none is wanted, and never below the style's minimum.
    static Size sizeFor(FRAME_STYLE style, Size wanted = {});

    FrameLayout(FRAME_STYLE style, Size size);

    Label& title() const { return *title_; }
    QVButton& closeButton() const { return *closeButton_; }
    Node& content() const { return *content_; }

private:
    Label* title_;
    QVButton* closeButton_;
    Node* content_;
};

/// Creates the background of a dialog's content: a picture "bg" and a border "subBg", both moved by `shift`.
std::unique_ptr<Node> createContentBackground(Size size, Vec2 shift = {},
                                              std::string_view image = "new_scale9_85_texture.png");

#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Sprite;

// The older icons; new screens take those of `QVIcons.h`.

/// An area that takes touches.
class icon_base : public Node {
public:
    icon_base(float width, float height);

protected:
    virtual void onPressed(const Touch&) {}
    virtual void onMoved(const Touch&) {}
    virtual void onReleased(const Touch&) {}
    virtual void onClick(const Touch&) {}
};

/// A picture with a margin around it. Without a picture it is empty.
class icon_normal : public icon_base {
public:
    explicit icon_normal(const std::string& image, float margin = 0);
    /// A caption, in the middle of the picture's lower edge unless told otherwise.
    void setDescriptionLable(const std::string& image, std::optional<Vec2> place = {});

private:
    Sprite* picture_ = nullptr;
};

class QVIcon : public icon_normal {
public:
    using icon_normal::icon_normal;

protected:
    void onReleased(const Touch&) override { setOrder(0); }
};

struct IconGroupOptions {
    enum Direction { DIRECTION_HORIZONTAL, DIRECTION_VERTICAL } direction = DIRECTION_HORIZONTAL;
    int showNums = 3;  ///< the number of items visible at once
    float blankdist = 5;
    std::string minusimg = "Button01.png";
    std::string addimg = "Button02.png";
};

/// A strip of things between two buttons that move it on.
class QVIconGroup : public Node {
public:
    explicit QVIconGroup(IconGroupOptions options = {});

    void addItem(std::unique_ptr<Node> item);
    void moveLeftOrUp();
    void moveRightOrDown();
    void setDirection(IconGroupOptions::Direction direction);

private:
    void update_self();

    IconGroupOptions options_;
    std::vector<Node*> items_;
    int currentpos_ = 0;  ///< the index of the first visible item
    Sprite *first_, *second_;
};

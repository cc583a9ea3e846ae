#pragma once

#include "base/Words.h"
#include "engine/Colors.h"
#include "engine/nodes/Node.h"

#include <functional>

/// What a row of a task panel shows.
struct TaskRowLook {
    Finished title;
    Color titleColor = QVColor::ricewhite;
    Finished description;
    Color descriptionColor = QVColor::gold;
    bool hasGift = false;  ///< the mark of a waiting reward
    bool isLit = false;
};

/// The measures in which the rows of the two panels differ.
struct TaskRowStyle {
    float width = 0;
    float textWidthBesideGift = 0;
    float above = 0, below = 0;  ///< room around the texts
    bool giftOnTop = false;      ///< otherwise it stands half-way up
    Size lightInset;             ///< how much smaller the light is than the row
};

/// A row of a task panel: a title above a description, as high as these need. It is marked while pressed.
class TaskPanelRow : public Node {
public:
    /// Without `tapped` the row takes no touches.
    TaskPanelRow(const TaskRowStyle& style, const TaskRowLook& look, std::function<void()> tapped);

private:
    TouchAnswer touched(const Touch& touch);

    std::function<void()> tapped_;
    Node* pressMark_;  ///< visible exactly while a release would be a tap
};

/// Lays the light that draws the eye to a task behind a row.
void addTaskLight(Node& row, Size size);

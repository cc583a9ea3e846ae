#pragma once

#include "core/Services.h"
#include "engine/nodes/Node.h"
#include "ui/tips/TipsMessages.h"

#include <memory>

class QVIconTips;

/// Shows and closes the one tips window, the small panel that explains something beside a node. The next
/// touch closes it.
///
///     gTips->show({.data = ItemTips{"PW2"}, .obj = button});
class Tips {
public:
    /// Closes the open one first.
    QVIconTips& show(const ShowTips& tips);
    /// Closes the window. Returns false if none is open.
    bool close();
    QVIconTips* shown() const { return shown_.get(); }

private:
    friend class QVIconTips;
    Weak<QVIconTips> shown_;
};

inline constexpr Service<Tips> gTips;

/// The window: a panel beside a node.
class QVIconTips : public Node {
public:
    /// It is an error to construct one while another is open; `Tips::show` closes that one first.
    explicit QVIconTips(ShowTips options);

    float getTipWidth() const { return size().width; }
    /// Shows the window beside its node, or beside `beside`. It is placed once and doesn't follow a moving
    /// node.
    void showTip(bool visible = true, Weak<Node> beside = {});

    /// The position of the panel's top left corner. `node` is the node's box on the screen.
    static Vec2 getShowPos(const Rect& node, Size panel, bool isButton = false);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void createPanel();
    void place(Node& node);

    ShowTips options_;
    Weak<Node> placedBeside_;
    Weak<Node> touchLayer_;
};

#pragma once

#include "core/Services.h"
#include "engine/nodes/Node.h"
#include "ui/tips/TipsMessages.h"

#include <memory>

class QVIconTips;

/// Opens and closes the tips window, of which there is one. Everybody may also send `ShowTips`.
class Tips {
public:
    void init();

    /// Takes the place of the open one.
    QVIconTips& open(const ShowTips& tips);
    /// False when none is open.
    bool close();
    QVIconTips* shown() const { return shown_.get(); }

private:
    friend class QVIconTips;
    Weak<QVIconTips> shown_;
    Scope scope_;
};

inline constexpr Service<Tips> gTips;

/// The window: a panel beside a node.
class QVIconTips : public Node {
public:
    /// An error while another one is open: `Tips::open` closes that first.
    explicit QVIconTips(ShowTips options);

    float getTipWidth() const { return size().width; }
    /// Beside the node, or beside another one. Its place is found once: a node that moves on leaves it.
    void showTip(bool visible = true, Weak<Node> beside = {});

    /// Of the left top corner. The box is that of the node on the screen.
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

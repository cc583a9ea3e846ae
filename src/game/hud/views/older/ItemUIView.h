#pragma once

#include "game/hud/views/older/ItemUILayout.h"

/// An icon of the older main screen that leads to its function. `CommunicateUIMgr::icons` finds it by name.
class ItemUIView : public ItemUILayout {
public:
    explicit ItemUIView(MainUIFunctionEntry entry);

    void onClicked();
    void playIdleAction();
    void stopIdleAction();

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    Weak<Node> idle_;
};

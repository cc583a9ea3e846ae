#include "engine/layout/Layout.h"
#include "game/campaign/escort/EscortMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Views.h"

/// The choice of a box to escort. Its list stays empty, and its one card holds filler texts.
class ChooseBoxView : public QVCommonFrame {
public:
    ChooseBoxView() : QVCommonFrame({.title = "escort_tips1", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        Node& area = content().add(Layout::load("escortChooseBox.layout")).part("boxes");
        area.make<QVScrollList>(
                ScrollListOptions{.viewSize = area.size(), .direction = ScrollDirection::Horizontal})
            .setPosition({0, area.size().height});
    }
};

static const ViewRow<ChooseBoxView> row{"app.View.EscortTreasure.ChooseBoxView", ChooseEscortBox{}};

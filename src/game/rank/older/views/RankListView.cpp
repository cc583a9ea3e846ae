#include "engine/layout/Layout.h"
#include "game/chat/ChatMessages.h"
#include "game/rank/older/views/RankServiceView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <array>

namespace {

/// The rankings of the own server, and of several servers together.
class RankListView : public QVCommonFrame {
public:
    RankListView()
        : QVCommonFrame({.title = "word_RANKING", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        auto& tabs = content().add(createTabBar(
            {.data = {{.text = "word_thisService"}, {.text = "word_warZone"}}, .size = {400, 42}}));
        tabs.align(anchor::leftTop, {4, content().size().height});
        for (const int tab : {RankServiceView::serviceZone, RankServiceView::warZone})
            tabs.getBtnByIndex(tab).setName(text::of("tab", tab));
        tabs.tabClicked.connect(scope(), [this](int tab) { show(tab); });
        tabs.setSelectIndex(RankServiceView::serviceZone);
    }
    void show(int tab) {
        auto& view = views_.at(tab - 1);
        if (!view) view = &content().make<RankServiceView>(RankServiceView::Tab(tab));
        for (RankServiceView* other : views_)
            if (other) other->setVisible(other == view);
    }

    std::array<RankServiceView*, 2> views_{};
};

const ViewRow<RankListView> row{"app.View.rank.RankListView", RankList{}};

}  // namespace

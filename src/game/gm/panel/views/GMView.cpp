/*
 * Shows the developers' panel as a list of tabs and a place for one page. Each row of `tabs` pairs
 * a title with the function that makes the page, so the table alone decides which pages there are
 * and in what order. Choosing a tab marks it, removes the old page and makes the new one, so a
 * count typed on the old page is lost.
 */
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/gm/GmMessages.h"
#include "game/gm/panel/views/GmPages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

namespace {

struct Tab {
    const char* name;
    std::unique_ptr<Node> (*make)(Node& panel);
};
// The table holds plain function pointers that take the panel. This template and the next bring
// makers with other parameters into that form; the page is a template argument because a plain
// pointer can't carry a captured value.
template <GmPage page>
std::unique_ptr<Node> giftPage(Node&) {
    return createGiftPage(page);
}
template <auto create>
std::unique_ptr<Node> page(Node&) {
    return create();
}
const Tab tabs[] = {
    {"gm_title_1", giftPage<GmPage::Hero>}, {"gm_title_2", giftPage<GmPage::Lord>},
    {"gm_title_3", giftPage<GmPage::Item>}, {"gm_title_4", giftPage<GmPage::Soldier>},
    {"图片信息", page<createUsagePage>},    {"图片信息2", page<createFolderPage>},
    {"艺术字", createArtTextPage},
};

/// The developers' panel. Each tab's page is made anew when it is chosen.
class GMView : public QVCommonFrame {
public:
    GMView() : QVCommonFrame({.title = "GM", .style = FRAME_STYLE::eBig, .hasBackground = false}) {}

private:
    void createBase() override {
        auto& panel = content().add(Layout::load("gmPanel.layout"));
        list_ = &panel.part<ListView>("tabs");
        place_ = &panel.part<>("page");
        for (const Tab& tab : tabs) addTab(tab);
        choose(1);
    }

    void addTab(const Tab& tab) {
        auto row = Layout::load("gmTab.layout");
        row->setName(tab.name);
        row->part<Label>("name").setText(tab.name);
        constexpr float tapTolerance = 10;
        // The position is worked out before the row is added, so the first tab gets 1.
        row->onTap([this, position = list_->rowCount() + 1] { choose(position); }, tapTolerance);
        list_->addRow(std::move(row));
    }

    void choose(int position) {
        // Positions count from 1, so the initial 0 lets the first `choose(1)` through.
        if (position == curIndex_) return;
        curIndex_ = position;
        for (int i = 1; i <= list_->rowCount(); ++i)
            static_cast<Layout&>(list_->row(i)).part<>("chosen").setVisible(i == position);
        place_->removeChildren();
        // The page is handed the frame's content, not `place_`. What a page adds there outlives
        // the `removeChildren` of the next choice.
        place_->add(tabs[position - 1].make(content()));
    }

    ListView* list_ = nullptr;
    Node* place_ = nullptr;
    int curIndex_ = 0;
};
const ViewRow<GMView> row{"app.View.GM.GMView", GmPanel{}};

}  // namespace

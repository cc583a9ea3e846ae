/*
 * Opens the factory window and switches between its two tabs. The window record says which tab
 * comes first; the tab bar reports each choice to a handler, which makes the page if needed, keeps
 * it in a map by tab index and shows that page alone.
 */
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/cityfunctions/factory/views/DiamondCompositionView.h"
#include "game/cityfunctions/factory/views/DiamondGiftView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

/// The window of the diamond factory. Each of its two tabs is made when it is first chosen.
class DiamondFactory : public QVCommonFrame {
public:
    explicit DiamondFactory(const DiamondFactoryWindow& window)
        : QVCommonFrame({.title = "build_name_B12", .style = FRAME_STYLE::eBig, .subContSize = {0, tabBand}}),
          firstTab_(window.tabIndex) {}

private:
    static constexpr float tabBand = 40;

    void createBase() override {
        constexpr float margin = 13, height = 50;
        const Size room = contentBackground()->size();
        auto& tabs = content().add(createTabBar(
            {.data = {{"word_synthesis"}, {"DF_tips10"}}, .size = {room.width - 2 * margin, height}}));
        tabs.setName("tabs");
        tabs.align(anchor::leftBottom, {margin, room.height});
        // Nothing else here opens the first page, so the handler has to be connected before the
        // index is set.
        tabs.tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
        tabs.setSelectIndex(firstTab_);
    }

    void onTabBarClicked(int tab) {
        if (!pages_.contains(tab)) pages_[tab] = &createTabView(tab);
        // A page that was left is hidden, not removed, so it keeps its state. Going from tab 0 to
        // tab 1 hides page 0 and shows page 1.
        for (const auto& [index, page] : pages_) page->setVisible(index == tab);
    }

    // An index other than that of the gifts gives the composition.
    Node& createTabView(int tab) {
        if (tab == DiamondFactoryWindow::gift) return content().make<DiamondGiftView>();
        return content().make<DiamondCompositionView>();
    }

    int firstTab_;
    std::map<int, Node*> pages_;
};

static const ViewRow<DiamondFactory> row{"app.city.view.DiamondFactory", DiamondFactoryWindow{}};

/*
 * Shows the stores as tabs over one shared area. createBase lists the stores that have a tab,
 * onEnter selects the wanted one, and a click leads to showStore, which makes a page on first use
 * and then shows it alone. Tabs count from 1 and `stores_` from 0, so each step between them
 * shifts by one.
 */
#include "core/language/LangManager.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/stores/Stores.h"
#include "game/shop/stores/views/StorePages.h"
#include "game/update/MissingPackage.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>
#include <map>

namespace {

constexpr float tabHeight = 40;

}  // namespace

/// The stores that renew their goods by themselves, each on a page of its own.
class StoreView : public QVCommonFrame {
public:
    // Without a tab_index the wanted number is 1, the daily shop.
    explicit StoreView(const Store& wanted)
        : QVCommonFrame({.title = "word_SHOP",
                         .style = FRAME_STYLE::eBig,
                         .subContSize = {0, tabHeight},
                         .dialog = {.tellsEntering = false}}),
          wanted_(StoreNumber(wanted.tab_index.value_or(1))) {}

private:
    void createBase() override {
        const bool isChinese = gLanguage->bolMatchCurLang({"zh", "zh_tw"}) > 0;
        // The 26 points are a margin of 13 on both sides; the position below starts at the same
        // 13.
        TabBarOptions tabs{.size = {content().size().width - 26, tabHeight}};
        // Both lists grow together, so tab n is stores_[n - 1]. A StoreNumber can't serve as a tab
        // index: with the hero shop hidden, the soul store, number 3, is tab 2.
        for (const StoreKind& store : storeKinds) {
            if (store.key == hiddenStore()) continue;
            stores_.push_back(store);
            tabs.data.push_back({LabelOptions{.text = Words::key("word_" + std::string(store.key)),
                                              .size = isChinese ? QVFont::qv_20 : QVFont::qv_18,
                                              .color = QVColor::ricewhite,
                                              .align = Align::Centre}});
        }
        tabs_ = &content().add(createTabBar<QVTabBarEx>(std::move(tabs)));
        tabs_->setPosition({13, content().size().height - tabHeight});
        for (std::size_t i = 0; i < stores_.size(); ++i)
            tabs_->getBtnByIndex(int(i) + 1).setName("tab" + std::string(stores_[i].key));
        tabs_->tabClicked.connect(scope(), [this](int tab) { showStore(stores_[tab - 1].key); });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        const auto first = std::ranges::find(stores_, wanted_, &StoreKind::number);
        if (first != stores_.end()) tabs_->setSelectIndex(int(first - stores_.begin()) + 1);
    }

    void showStore(std::string_view store) {
        if (!pages_.contains(store)) createTabView(store);
        for (const auto& [key, page] : pages_) page->setVisible(key == store);
    }

    /// The heroes' pictures come with the rest of the game's files.
    void createTabView(std::string_view store) {
        // When openPackageDownload returns true no page is stored, so the next click on the tab
        // asks again. A store with a tab needs a StorePageRow for its key.
        if (store != "STONESTORE" || !openPackageDownload())
            pages_[store] = &contentBackground()->add((*StorePages::find(store))(), 1);
    }

    const StoreNumber wanted_;
    std::vector<StoreKind> stores_;  ///< those with a tab
    QVTabBarEx* tabs_ = nullptr;
    std::map<std::string_view, Node*> pages_;
};

static const ViewRow<StoreView> row{"app.View.store.StoreView", Store{}};

#include "core/messages/PlotEvents.h"
#include "game/lord/SwordWatcher.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/views/GemComposeView.h"
#include "game/lord/gems/views/GemInsertView.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

/// The gem dialog, with a tab for inlaying and one for composing.
class gemTabView : public QVCommonFrame {
public:
    gemTabView()
        : QVCommonFrame({.title = "word_GEM",
                         .style = FRAME_STYLE::eBig,
                         .subContSize = {0, tabHeight},
                         .dialog = {.tellsEntering = false}}) {}

private:
    enum Tab { insetGem = 1, comGem = 2 };
    static constexpr float tabHeight = 40;

    void createBase() override {
        watchSword(*this);
        const auto [width, height] = content().size();
        tabs_ = &content().add(
            createTabBar({.data = {{"word_set"}, {"word_synthesis"}}, .size = {width, tabHeight}}));
        tabs_->setPosition({0, height - tabHeight});
        dressTab(insetGem, "tabInlay", gRedTips->lord.canInsertNums);
        dressTab(comGem, "tabCompose", gRedTips->lord.canComposeNums);
        tabs_->tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
    }

    void dressTab(Tab tab, const char* name, RedTip& tip) {
        Node& button = tabs_->getBtnByIndex(tab);
        button.setName(name);
        auto& point = button.make<RedTipPoint>();
        point.setName("redPoint");
        point.setScale(0.7f);
        point.setPosition(button.size().at(anchor::rightTop) - Vec2{10, 10});
        point.bind(tip);
    }

    void onTabBarClicked(int tab) {
        if (!pages_.contains(tab))
            pages_[tab] = tab == insetGem ? static_cast<Node*>(&content().make<GemInsertView>())
                                          : &content().make<GemComposeView>();
        for (const auto& [index, page] : pages_) page->setVisible(index == tab);
        if (!getBolOnScaleShow()) gEvent->dispatchTaskEvent(ViewTabBarChange{*this, tab});
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        if (pages_.empty()) tabs_->onTabBtnClicked(insetGem);
    }

    QVTabBar* tabs_ = nullptr;
    std::map<int, Node*> pages_;  ///< made when their tab is first chosen
};

static const ViewRow<gemTabView> row{"app.View.Gem.gemTabView", GemTab{}};

#pragma once

#include "base/Signal.h"
#include "engine/widgets/ScrollView.h"
#include "ui/widgets/QVButton.h"

#include <memory>
#include <string>
#include <vector>

struct TabOptions {
    LabelText text;  ///< none: no label
    ButtonImages images = {"button_grey_128_40_page.png", "button_yellow_128_40_page.png",
                           "button_grey_128_40_page.png"};
    std::string lbImg;  ///< in the middle, instead of the label or with it
    Vec2 lbImgOffset;
    Vec2 textOffset;
    Rect rect;  ///< of a stretched picture, see `NineSlice`
};

struct TabBarOptions {
    std::vector<TabOptions> data;
    int index = 0;  ///< selected from the start; nobody is told of that
    Size size = {128, 45};
    ScrollDirection direction = ScrollDirection::Horizontal;
    float interval = 0;     ///< in addition to 2; tabs may overlap
    Vec2 offset;            ///< of each tab from its place
    int zorderDir = 1;      ///< 1: later tabs lie on top; -1: earlier ones
    bool isDebug = false;   ///< see `showDebugArea`
    float itemWidth = 128;  ///< of `QVTabBarEx`: no tab is narrower
};

/// Tabs of which one is selected. They count from 1.
///
///     auto& tabs = add(createTabBar({.data = {{"mail_player"}, {"mail_system"}}, .size = {600, 45}}));
///     tabs.tabClicked.connect(scope(), [this](int tab) { showPage(tab); });
///     tabs.setSelectIndex(1);  // shows the first page, too
class QVTabBar : public Node {
public:
    explicit QVTabBar(TabBarOptions options);

    Signal<int> tabClicked;

    /// The first selection from code is told, as if the player had made it; later ones change the look only.
    void setSelectIndex(int index);
    int getSelectIndex() const { return index_; }
    /// Like a tap on the tab.
    void onTabBtnClicked(int index);
    /// The next selection from code is told again.
    void reInitParams();

    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    void setTabScrollEnabled(bool enabled) { list_->setTouchable(enabled); }
    /// For red tips and the tutorial.
    Node& getBtnByIndex(int index) const { return *tabs_.at(index - 1); }

protected:
    /// Without tabs yet.
    struct Empty {};
    QVTabBar(Empty, TabBarOptions options);
    void build();

    virtual std::unique_ptr<Node> createTab(const TabOptions& tab, int index);
    virtual void showSelected(Node& tab, bool selected);

    TabBarOptions options_;

private:
    void select(int index);

    ScrollView* list_;
    std::vector<Node*> tabs_;
    int index_ = 0;
    bool wasTold_ = false;
    bool touchEnabled_ = true;
};

/// All tabs are as wide as the longest text needs. They scroll when they don't fit.
class QVTabBarEx : public QVTabBar {
public:
    explicit QVTabBarEx(TabBarOptions options);

private:
    std::unique_ptr<Node> createTab(const TabOptions& tab, int index) override;
    void showSelected(Node& tab, bool selected) override;

    float width_;
};

template <class Bar = QVTabBar>
std::unique_ptr<Bar> createTabBar(TabBarOptions options) {
    return std::make_unique<Bar>(std::move(options));
}

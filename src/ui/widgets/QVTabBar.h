#pragma once

#include "base/Signal.h"
#include "engine/widgets/ScrollView.h"
#include "ui/widgets/QVButton.h"

#include <memory>
#include <string>
#include <vector>

struct TabOptions {
    LabelText text;  ///< empty: no label
    ButtonImages images = {"button_grey_128_40_page.png", "button_yellow_128_40_page.png",
                           "button_grey_128_40_page.png"};
    std::string lbImg;  ///< a picture at the tab's centre, instead of the label or with it
    Vec2 lbImgOffset;
    Vec2 textOffset;
    Rect rect;  ///< the stretched part of the picture; see `NineSlice`
};

struct TabBarOptions {
    std::vector<TabOptions> data;
    int index = 0;  ///< the initial tab; `tabClicked` is not emitted for it
    Size size = {128, 45};
    ScrollDirection direction = ScrollDirection::Horizontal;
    float interval = 0;     ///< added to the gap of 2 points; tabs may overlap
    Vec2 offset;            ///< the offset of each tab from its place
    int zorderDir = 1;      ///< 1: later tabs lie on top; -1: earlier ones
    bool isDebug = false;   ///< see `showDebugArea`
    float itemWidth = 128;  ///< the minimum width of a tab in `QVTabBarEx`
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

    /// Selects a tab. The first call emits `tabClicked` as a tap would; later ones only change the look.
    void setSelectIndex(int index);
    int getSelectIndex() const { return index_; }
    /// Acts like a tap on the tab.
    void onTabBtnClicked(int index);
    /// Clears the selection, so that the next `setSelectIndex` emits `tabClicked` again.
    void reInitParams();

    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    void setTabScrollEnabled(bool enabled) { list_->setTouchable(enabled); }
    /// The node of a tab, for red tips and the tutorial.
    Node& getBtnByIndex(int index) const { return *tabs_.at(index - 1); }

protected:
    /// Selects the constructor that makes no tabs; the derived class then calls `build`.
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

#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <array>
#include <string>

class QVTabBar;
struct HeroRecord;

/// The content of one of a hero's three tabs.
class HeroTab : public Node {
public:
    /// Called once the tab is made, and again whenever its hero has changed.
    virtual void show(const HeroRecord& hero) = 0;
    /// Registers the tutorial's target in the tab, if it has one.
    virtual void registerCtrlId() {}
};

/// The right half of the preview and of the hero screen: skills, attributes and legion skills. A tab is built
/// when it is first chosen.
class HeroTabs : public Node {
public:
    enum TAB_TAG { SKL = 1, ARB, LEG };
    enum class Mode { Owned, Preview };

    HeroTabs();

    /// Drops the tabs of the last hero and chooses one of this hero's.
    void showHero(std::string id, Mode mode, int tab);
    /// Brings the tabs that are built up to date.
    void refresh();

    int getSelectIndex() const;
    Node& button(TAB_TAG tab) const;
    HeroTab& shownTab() const { return *tabs_.at(getSelectIndex() - 1); }

    Signal<int> tabChosen;

private:
    void onTabBarClicked(int index);
    std::unique_ptr<HeroTab> createTab(int index) const;
    HeroRecord recordFor(int index) const;

    QVTabBar* bar_;
    Node* room_;
    std::array<HeroTab*, LEG> tabs_{};
    std::string id_;
    Mode mode_ = Mode::Owned;
};

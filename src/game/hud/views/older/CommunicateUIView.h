#pragma once

#include "engine/layout/Layout.h"
#include "ui/screens/BaseView.h"

#include <string>

class EntryBars;
class ItemUIView;
class OlderPlayerPanel;
class QuickMarchInfoView;

/// The main screen of older versions of the game. While it is open the present one is hidden. Panels of
/// features that are absent are left out.
class CommunicateUIView : public BaseView {
public:
    /// The one of the current scene, which is opened if need be.
    static CommunicateUIView& getInstance();

    void init() override;
    void onOpened() override;
    void onRemove() override;

    /// Follows the player's records.
    void refreshUIView();
    /// 1 and 2 show the world's picture on the way out; 1 shows the resources, 3 hides them.
    void setCurrentScene(int kind);

    OlderPlayerPanel& player() const { return *player_; }
    EntryBars& bars() const { return *bars_; }
    /// By the function in lower case: "union". Null when no bar shows it.
    ItemUIView* getIcon(const std::string& name) const;
    void updateTopMenuBar();
    void updateLeftIcon();
    /// Every bar but the more panel.
    void addNewIcon();

    /// The node that gets the panels which are made from now on; at first the screen itself.
    void setUIView(Node& root) { root_ = root; }
    Node& getUIView() { return root_ ? *root_.get() : *this; }

    // --- Panels, in CommunicateUIPanels.cpp
    /// Makes the panel of the present tasks.
    void onOpenTaskBtn();
    void showTaskQuickGuide(bool show);
    void showMarchQuickGuide(bool show);
    void showRecommendGuild(bool show);
    /// The bar places itself in the scene; it is no child of this screen.
    void addMiniChat();

protected:
    void onEnter() override;
    void onExit() override;

private:
    void bindButtons();
    void toggleTasks();

    void addPanels();
    void addHelpAll();
    void showHelpAll(bool shown);
    void addMysteryBox();
    void resertThreeFunPos();
    void addRecommendGuild();
    void addTargetGift();
    void placeTargetGift();
    void addKingBoxUi();

    Layout* page_ = nullptr;
    OlderPlayerPanel* player_ = nullptr;
    EntryBars* bars_ = nullptr;
    QuickMarchInfoView* marches_ = nullptr;
    Weak<Node> root_, taskPanel_, targetGift_, recommendedGuild_;
    Scope untilGuildLevel_;
    bool hasHiddenMainUI_ = false;
    bool areTasksShown_ = true, areMarchesShown_ = false, isGuildShown_ = false;
};

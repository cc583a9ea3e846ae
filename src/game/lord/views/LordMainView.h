#pragma once

#include "game/lord/LordMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <cstdint>
#include <map>

class Layout;
class QVTabBar;

/// The lord's own screen: he stands on the left, free, in prison or dead, and three tabs lead to the pages on
/// the right. Every opening asks the server for his record.
class LordMainView : public QVCommonFrame {
public:
    enum TAB_TYPE { INFO = 1, ATTRIBUTE, THIRDPAGE };

    explicit LordMainView(const LordMain& options);

    /// A level that he has gained meanwhile opens its dialog.
    void onClose() override;
    void openExpView();

private:
    void createBase() override;
    void onOpenedAgain(const ViewArguments& arguments) override;
    void onOpened() override;
    void onEnter() override;
    void onScaleOver() override;
    void onExit() override;

    /// The left side and the tabs, for a lord who is free, in prison or dead.
    void showState();
    void createPrisonSide();
    void createTabs();
    /// He may be caught, freed or killed while the screen is open.
    void followState();

    TAB_TYPE firstPage() const;
    /// Shows a page, and builds it if it isn't there.
    void refershIndex(int tab);
    std::unique_ptr<Node> createPage(int tab);
    /// The page is built again: now if it is the current one, else when it is selected.
    void dropPage(TAB_TYPE tab);

    bool withExpView_, withEquipment_;
    int openViewLordLv_ = 0;
    std::int64_t openViewLordSword_ = 0;
    LordState state_{};  ///< for which the screen is built

    Layout* page_ = nullptr;
    QVTabBar* tabs_ = nullptr;
    int curTabIndex_ = 0;
    std::map<int, Weak<Node>> pages_;
};

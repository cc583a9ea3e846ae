/*
 * Builds a tab's page when the tab is first chosen and keeps it for later visits. A click on a tab
 * sets the heading, shows the page if there is one and otherwise asks a manager for its data;
 * addPage runs when the answer comes. The change of tab is announced by an event, which waits for
 * onScaleOver while the dialog is still opening.
 */
#include "core/messages/PlotEvents.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/achievements/AchievementMessages.h"
#include "game/task/achievements/AchievementMgr.h"
#include "game/task/achievements/views/AchievementView.h"
#include "game/task/achievements/views/TitleView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

/// The dialog with a tab for the lord's achievements and one for his titles.
class AchievementTitleView : public QVCommonFrame {
public:
    explicit AchievementTitleView(const AchievementTitle& wanted)
        : QVCommonFrame(
              {.title = "word_achievement", .style = FRAME_STYLE::eBig, .subContSize = {0, tabHeight}}),
          wanted_(wanted) {}

    /// The tip of a new title can be tapped over the open dialog.
    void onOpenedAgain(const ViewArguments& arguments) override {
        wanted_ = arguments.as<AchievementTitle>();
        // The titles page was given its wanted title when it was made, so it has to be made again.
        // Taking it out of the map matters as much as removing the node: otherwise onTabBarClicked
        // would find an entry and load nothing.
        if (const auto titles = pages_.extract(AchievementTitle::Titles)) titles.mapped()->remove();
        selectWantedTab();
    }

private:
    static constexpr float tabWidth = 170, tabHeight = 40;

    void createBase() override {
        const auto [width, height] = content().size();
        tabs_ = &content().add(createTabBar<QVTabBarEx>({.data = {{"word_achievement"}, {"word_title"}},
                                                         .size = {width, tabHeight},
                                                         .itemWidth = tabWidth}));
        tabs_->setPosition({0, height - tabHeight});
        tabs_->getBtnByIndex(AchievementTitle::Achievements).setName("tabAchievements");
        tabs_->getBtnByIndex(AchievementTitle::Titles).setName("tabTitles");
        tabs_->tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        // Tabs count from 1, so 0 means that none has been chosen yet. A dialog that is entered
        // again keeps its tab.
        if (tabs_->getSelectIndex() == 0) selectWantedTab();
    }

    void onScaleOver() override { dispatchTab(); }

    void selectWantedTab() {
        tabs_->reInitParams();
        tabs_->setSelectIndex(wanted_.tab);
    }

    void onTabBarClicked(int tab) {
        const bool isTitles = tab == AchievementTitle::Titles;
        setTitleName(isTitles ? "word_title" : "word_achievement");
        // Comes before the request, so the other tab's page is already hidden while the answer is
        // on its way.
        showSelectedPage();
        if (pages_.contains(tab)) return tellTab();
        if (isTitles) {
            gLordMgr->titles.getTitleViewData(scope(), [this, tab](const TitleLists& lists) {
                addPage<TitleView>(tab, lists, wanted_.titleId);
            });
        } else {
            gAchievementMgr->getAchievementView(
                scope(), [this, tab](const auto& cards) { addPage<AchievementView>(tab, cards); });
        }
    }

    template <class Page, class... Arguments>
    void addPage(int tab, const Arguments&... arguments) {
        // Leaving a tab and coming back before its answer arrives sends a second request. The
        // later answer finds the page made and is dropped.
        if (pages_.contains(tab)) return;
        pages_[tab] = &content().make<Page>(arguments...);
        // The player may have changed tabs since the request, so visibility follows the tab
        // selected now, not the one this page belongs to.
        showSelectedPage();
        tellTab();
    }

    void showSelectedPage() {
        for (const auto& [tab, page] : pages_) page->setVisible(tab == tabs_->getSelectIndex());
    }

    void tellTab() {
        if (!getBolOnScaleShow()) dispatchTab();
    }

    void dispatchTab() { gEvent->dispatchTaskEvent(ViewTabBarChange{*this, tabs_->getSelectIndex()}); }

    AchievementTitle wanted_;
    QVTabBar* tabs_ = nullptr;
    std::map<int, Node*> pages_;  ///< by tab, made when its data has come
};

static const ViewRow<AchievementTitleView> row{"app.View.Achievement.AchievementTitleView",
                                               AchievementTitle{}};

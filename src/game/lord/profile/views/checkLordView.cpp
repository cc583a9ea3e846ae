/*
 * Shows another lord's profile as a dialog with tabs. On entering, the view asks
 * checkLordMgr::getInfo() for the profile; the answer is copied into the view and decides which
 * tabs there are. showPage() builds a tab's page at its first selection, and after that only
 * switches which page is visible.
 */
#include "core/language/LangManager.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/lord/profile/checkLordMgr.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

namespace {

constexpr float tabsHeight = 40;
constexpr float tabsMargin = 13;

/// Another player's lord. The frame stays empty until the server has answered.
class checkLordView : public QVCommonFrame {
public:
    explicit checkLordView(CheckLord asked)
        : QVCommonFrame({.title = "word_see", .style = FRAME_STYLE::eBig, .subContSize = {0, tabsHeight}}),
          key_(std::move(asked.key)) {}

private:
    struct Tab {
        const char* name;  ///< a text key
        std::function<std::unique_ptr<Node>()> createPage;
        Node* page = nullptr;  ///< made when the tab is first selected
    };

    void onEnter() override {
        QVCommonFrame::onEnter();
        checkLordMgr::getInfo(scope(), key_, [this](const LordProfile& profile) { createTabs(profile); });
    }

    void createTabs(const LordProfile& profile) {
        // Kept as a copy, because the tabs build their pages later, when the answer passed in here
        // may be gone.
        profile_ = profile;
        // The lord always has a tab. The heroes and the mount get one only if the profile has
        // them: the heroes' page selects its first hero at once, and the mount's tab dereferences
        // the optional.
        tabs_ = {{"word_LORD", [this] { return checkLord::lordView(profile_.lord, [this] { onClose(); }); }}};
        if (!profile_.heroes.empty())
            tabs_.push_back({"word_HERO", [this] { return checkLord::heroView(profile_.heroes); }});
        if (profile_.mount)
            tabs_.push_back(
                {"function_desc_MOUNT", [this] { return checkLord::mountView(*profile_.mount); }});

        const float textSize = gLanguage->bolMatchCurLang({"zh", "zh_tw"}) ? QVFont::qv_20 : QVFont::qv_18;
        TabBarOptions options{.size = {content().size().width - 2 * tabsMargin, tabsHeight}};
        for (const Tab& tab : tabs_)
            options.data.push_back(
                {LabelOptions{.text = tab.name, .size = textSize, .color = QVColor::ricewhite}});
        auto& bar = content().add(createTabBar<QVTabBarEx>(std::move(options)));
        for (int index = 1; const Tab& tab : tabs_) bar.getBtnByIndex(index++).setName(tab.name);
        bar.align(anchor::leftBottom, {tabsMargin, contentBackground()->size().height});
        // The bar counts from 1 and the vector from 0, so index 2 opens tabs_[1].
        bar.tabClicked.connect(scope(), [this](int index) { showPage(tabs_.at(std::size_t(index - 1))); });
        // Comes after the connection, so that the handler is already in place for this first
        // selection.
        bar.setSelectIndex(1);
    }

    void showPage(Tab& selected) {
        // The node tree owns the page; the tab keeps a plain pointer to find it again.
        if (!selected.page) selected.page = &contentBackground()->add(selected.createPage());
        // Tabs are told apart by address, so `selected` must be an element of tabs_ itself and not
        // a copy. The vector must not grow once pages can be shown.
        for (const Tab& tab : tabs_)
            if (tab.page) tab.page->setVisible(&tab == &selected);
    }

    const std::string key_;
    LordProfile profile_;
    std::vector<Tab> tabs_;
};

const ViewRow<checkLordView> row{"app.checkLord.view.checkLordView", CheckLord{"u1"}};

}  // namespace

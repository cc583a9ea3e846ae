/*
 * Shows the settings as a column of tabs with a page beside it, and settles on closing whether the
 * changes stay. The constructor copies the settings before a page can alter them; createBase then
 * adds the tabs before it shows a page, since showPage works through the tabs. A page is made when
 * first chosen and afterwards hidden or shown. On closing, the live settings are compared with the
 * copy.
 */
#include "game/settings/views/SystemSettingView.h"

#include "base/Text.h"
#include "core/MyApp.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "game/settings/SettingsMessages.h"
#include "game/settings/views/SettingPages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

const ViewRow<SystemSettingView> row{"app.View.setting.SystemSettingView", Settings{}};

constexpr float tabsMiddle = 105, tabHeight = 54;

// Pages whose isThere says no are left out. The sort isn't stable, so pages that share a row have
// no promised order.
std::vector<std::pair<std::string, SettingPage>> pagesInOrder() {
    std::vector<std::pair<std::string, SettingPage>> pages;
    for (const auto& [name, page] : SettingPages::all())
        if (!page.isThere || page.isThere()) pages.emplace_back(name, page);
    std::ranges::sort(pages, {}, [](const auto& page) { return page.second.row; });
    return pages;
}

Finished titleOf(const SettingPage& page) {
    std::string title;
    for (const char* key : page.title) title += _T(key).text;
    return {title};
}

}  // namespace

SystemSettingView::SystemSettingView(const Settings& options)
    : QVCommonFrame({.title = "word_setUp",
                     .style = FRAME_STYLE::eBig,
                     .hasBackground = false,
                     .dialog = {.needScale = false}}),
      page_(options.page),
      earlier_(gSystemSetting->getSetting().clone()) {}

void SystemSettingView::createBase() {
    addTabs();
    addClock();
    showPage(page_);
}

void SystemSettingView::addTabs() {
    // Tabs are placed by their middles: the first is 27 below the top edge, each further one 54
    // lower.
    float y = content().size().height - tabHeight / 2;
    for (const auto& [name, page] : pagesInOrder()) {
        auto& tab = content().add(createButton(
            {.images = ButtonImages::plate("grey_200_50"), .text = titleOf(page), .size = QVFont::qv_18}));
        tab.setName("tab_" + name);
        tab.setPosition({tabsMiddle, y});
        // The name is copied, because the list from pagesInOrder is gone once the loop ends.
        tab.onClicked([this, name = name] { showPage(name); });
        auto& mark = tab.make<Sprite>("common_link.png");
        mark.setPosition(tab.size().at(anchor::right));
        tabs_.push_back({name, &tab, &mark, {}});
        y -= tabHeight;
    }
}

void SystemSettingView::addClock() {
    content()
        .add(createLabel(
            {.text = "server_time", .size = QVFont::qv_18, .color = QVColor::gold, .align = Align::Centre}))
        .setPosition({tabsMiddle, 46});
    auto& clock = content().add(
        createLabel({.size = QVFont::qv_18, .color = QVColor::ricewhite, .align = Align::Centre}));
    clock.setPosition({tabsMiddle, 20});
    const auto tick = [&clock] { clock.setText(Finished{getTimeString(getServerTime(), TimeForm::Moment)}); };
    // Sets the text straight away instead of leaving it to the timer.
    tick();
    clock.every(1, tick);
}

// A name that matches no tab leaves all tabs unselected and hides the pages made so far.
void SystemSettingView::showPage(const std::string& name) {
    for (Tab& tab : tabs_) {
        const bool isChosen = tab.page == name;
        tab.button->setIsSelected(isChosen);
        tab.mark->setVisible(isChosen);
        if (tab.shown) tab.shown->setVisible(isChosen);
        if (isChosen) choose(tab);
    }
}

void SystemSettingView::choose(Tab& tab) {
    // The tab's name came from this registry, so the entry is found.
    const SettingPage& page = *SettingPages::find(tab.page);
    if (!tab.shown) {
        tab.shown = content().add(page.make());
        tab.shown->align(anchor::rightTop, content().size().at(anchor::rightTop));
    }
    // Runs on the first choice too, right after the page is made.
    if (page.refresh) page.refresh(*tab.shown.get());
}

void SystemSettingView::onClose() {
    gSystemSetting->getSetting() == earlier_ ? QVCommonFrame::onClose() : askToKeep();
}

// Both outcomes end in `closed`, which puts earlier_ back into the settings. When the player keeps
// his changes, earlier_ has already become the new state, so putting it back alters nothing. That
// is why it must be replaced before answer.close().
void SystemSettingView::askToKeep() {
    auto* box = createMsgBox(scope(), {.text = "language_Choice_tips1"}, [this](const MsgBoxAnswer& answer) {
        const Data& now = gSystemSetting->getSetting();
        // Has to be compared before earlier_ is overwritten below, or the change of language would
        // go unnoticed.
        const bool isOtherLanguage = now["langVersion"] != earlier_["langVersion"];
        gSystemSetting->saveSetting();
        earlier_ = now.clone();
        if (isOtherLanguage) gApp->restart();
        answer.close();
    });
    box->closed.connect(scope(), [this] {
        gSystemSetting->updateSetting(earlier_);
        QVCommonFrame::onClose();
    });
}

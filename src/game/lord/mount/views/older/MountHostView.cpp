/*
 * Frames the older mount screen and switches between its two pages. Opening it subscribes to the
 * mount manager, asks for the mounts and tries to build the tab bar; if the data isn't there yet,
 * a later change signal builds it. Each page is created on the first visit to its tab and then
 * only shown or hidden.
 */
#include "game/lord/SwordWatcher.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/views/older/MountMainView.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

namespace {

constexpr int normalMount = 1, eliteMount = 2;

/// The older screen of the mounts, with a tab for the normal and one for the special ones. It stays empty
/// until the server has told of them.
class MountHostView : public QVCommonFrame {
public:
    explicit MountHostView(const LordMount& options)
        : QVCommonFrame({.title = "word_lordMounts", .style = FRAME_STYLE::eBig, .hasBackground = false}),
          barIndex_(options.tab) {}

private:
    void createBase() override {
        watchSword(*this);
        gControls->registerControlID("btn_lord_mount_close", {.ctrl = closeButton()});
        // Connected before the request below, so that no change it causes is missed.
        gMountMgr->changed.connect(scope(), [this] { createTabs(); });
        gMountMgr->openMountView();
        createTabs();
    }

    void createTabs() {
        // Runs on every change signal, so an existing bar ends it. The pages read the module data
        // without a check for null, so they must not be built before it exists.
        if (tabs_ || !gMountMgr->getModuleMsg()) return;
        const auto images = [](const char* colour) {
            return text::of("button_", colour, "_160_40_page.png");
        };
        const ButtonImages plates{images("grey"), images("yellow"), images("grey")};
        constexpr Size bar{869, 50};
        tabs_ = &content().add(createTabBar({.data = {{.text = "copy_normalMode", .images = plates},
                                                      {.text = "word_special", .images = plates}},
                                             .size = bar}));
        tabs_->align(anchor::top, content().size().at(anchor::top));
        tabs_->getBtnByIndex(normalMount).setName("tabNormal");
        tabs_->getBtnByIndex(eliteMount).setName("tabSpecial");
        // Connected before the first selection, so that a click signal raised by it reaches the
        // handler.
        tabs_->tabClicked.connect(tabs_->scope(), [this](int tab) { onTabBarClicked(tab); });
        tabs_->setSelectIndex(barIndex_);
    }

    void onTabBarClicked(int tab) {
        tabs_->getBtnByIndex(eliteMount).setVisible(!mount::getAllSpecialMount().empty());
        // A reference into the map: a tab not visited yet gets a null entry, which the next lines
        // fill in place.
        Node*& page = pages_[tab];
        if (!page)
            page = &content().add(tab == eliteMount ? createSpecialMountView() : createNormalMountView());
        for (const auto& [index, shown] : pages_) shown->setVisible(index == tab);
    }

    const int barIndex_;
    QVTabBar* tabs_ = nullptr;
    std::map<int, Node*> pages_;
};

const ViewRow<MountHostView> row{"app.View.Mount.LordMountView", LordMount{}};

}  // namespace

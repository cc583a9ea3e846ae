#include "game/login/AppStorePrivacy.h"

#include "engine/CheckBox.h"
#include "engine/ColorLayer.h"
#include "engine/Engine.h"
#include "engine/Layout.h"
#include "engine/LocalStore.h"
#include "engine/Phone.h"
#include "game/core/NotificationCenter.h"
#include "game/core/SoundMessages.h"
#include "game/ui/QVButton.h"

namespace {

constexpr const char* agreement = "IOSAgreenPrivacy";  ///< 1 until the player has agreed
constexpr int aboveEverything = 10000;

}  // namespace

void askForPrivacyConsent(Node& loginScreen) {
    LocalStore& store = engine().machine().store;
    if (store.whole(agreement).value_or(1) != 1) return;

    // In the scene, so that it covers the dialogs, too.
    Node& panel = loginScreen.parent()->add(std::make_unique<Node>(), aboveEverything);
    auto& shade = panel.make<ColorLayer>(Color{0, 0, 0}, engine().screen());
    shade.setOpacity(120);
    shade.onTap([] {});
    auto& page = panel.add(Layout::load("privacyNode.layout"));
    const auto quit = [] { engine().machine().phone.quit(); };
    page.part<QVButton>("btnClose").onClicked(quit);
    page.part<QVButton>("btnCancle").onClicked(quit);
    auto& ticked = page.part<CheckBox>("CheckBox");
    page.part<QVButton>("btnComfir").onClicked([&panel, &ticked, &store] {
        if (!ticked.isChecked()) return;
        store.set(agreement, 0);
        panel.remove();
    });
}

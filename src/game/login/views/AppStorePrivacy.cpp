/*
 * Covers the login screen with a panel that asks for consent and stores the answer on the device.
 * The close and cancel buttons quit the game; the confirm button removes the panel, but only with
 * the box ticked.
 */
#include "game/login/views/AppStorePrivacy.h"

#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "engine/device/Phone.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/widgets/CheckBox.h"
#include "ui/screens/NotificationCenter.h"

namespace {

constexpr const char* agreement = "IOSAgreenPrivacy";
constexpr std::int64_t agreed = 0, notYet = 1;

}  // namespace

bool AppStorePrivacy::isAgreed() {
    // A device without an entry counts as not agreed. Consent is stored as 0, so the value can't
    // be used as a plain yes or no.
    return engine().machine().store.whole(agreement).value_or(notYet) != notYet;
}

void AppStorePrivacy::init() {
    setName("privacy");
    auto& shade = make<ColorLayer>(Color{0, 0, 0}, engine().screen());
    shade.setOpacity(120);
    shade.onTap([] {});  // nothing behind it can be touched

    auto& page = add(Layout::load("privacyNode.layout"));
    for (const char* name : {"CheckBox", "btnClose", "btnCancle", "btnComfir"})
        page.part<PushButton>(name).onClicked([] { _GSN(PLAY_DEFAULT_MUSIC{}); });
    for (const char* name : {"btnClose", "btnCancle"})
        page.part<PushButton>(name).onClicked([] { engine().machine().phone.quit(); });
    page.part<PushButton>("btnComfir").onClicked([this, &box = page.part<CheckBox>("CheckBox")] {
        confirm(box.isChecked());
    });
}

void AppStorePrivacy::confirm(bool isTicked) {
    // Without the tick the panel simply stays, and the player can still tick the box and confirm
    // again.
    if (!isTicked) return;
    engine().machine().store.set(agreement, agreed);
    remove();
}

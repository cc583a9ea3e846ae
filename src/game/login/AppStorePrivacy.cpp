/*
 * Puts a privacy page over a shade and keeps the player's agreement in the local store. Closing or
 * cancelling quits the app, so the only way on is to tick the box and confirm.
 */
#include "game/login/AppStorePrivacy.h"

#include "engine/CheckBox.h"
#include "engine/ColorLayer.h"
#include "engine/Engine.h"
#include "engine/Layout.h"
#include "engine/LocalStore.h"
#include "engine/Phone.h"
#include "game/core/NotificationCenter.h"
#include "game/core/SoundMessages.h"

namespace {

constexpr const char* agreement = "IOSAgreenPrivacy";
// Agreement is stored as 0, so a missing entry must not be read as 0; `isAgreed` takes it as
// `notYet`.
constexpr std::int64_t agreed = 0, notYet = 1;

}  // namespace

bool AppStorePrivacy::isAgreed() {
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
    // Without the tick nothing is stored and the page stays.
    if (!isTicked) return;
    engine().machine().store.set(agreement, agreed);
    remove();
}

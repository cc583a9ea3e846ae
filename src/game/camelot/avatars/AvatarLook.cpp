#include "game/camelot/avatars/AvatarLook.h"

#include "base/Text.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"

int getMountNumber(const std::string& mount) {
    const auto bar = mount.find('_');
    return bar == mount.npos ? 0 : static_cast<int>(text::toWhole(mount.substr(bar + 1)).value_or(0));
}

/// Until the guide's tasks are over he carries the plainest weapon. The default wings go only with the
/// default clothes.
AvatarLook getLordInfo() {
    const LordDress& dress = gLordMgr->fashion;
    AvatarLook look{.clothes = dress.getLordFashionClothes(),
                    .mount = getMountNumber(gLordMgr->getLordMount()),
                    .wing = dress.getLordFashionWing(),
                    .weapon = dress.getInitialLordDefaultSword()};
    if (gTaskMgr->guideLine.isGuideTaskOver()) {
        const int worn = dress.getLordFashionSword();
        look.weapon = worn > 0 ? worn : dress.getLordWeapon();
    }
    if (look.clothes != dress.getLordDefaultClothes() && look.wing == dress.getLordDefaultWing())
        look.wing = 0;
    return look;
}

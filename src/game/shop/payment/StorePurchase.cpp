#include "game/shop/payment/StorePurchase.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/platform/Platform.h"
#include "ui/prompts/Prompts.h"
#include "ui/prompts/QVMask.h"
#include "ui/scenes/SceneMgr.h"

/// Its product there. A desktop with a test store sells like Google's.
static std::string productOf(const PaymentRow& package) {
    const std::string system = engine().machine().phone.system();
    if (system == "ios") return package.ios_id;
    return system == "android" || gEdition->hasTestStore ? package.Android_id : "";
}

/// On a phone the store's dialog takes the second half of a double tap. On a desktop nothing would, and it
/// would buy once more.
static void restTaps() {
    constexpr float rest = 0.5f;
    Node& mask =
        engine().scene()->add(std::make_unique<QVMask>(MaskOptions{.alpha = 0}), SceneMgr::LOADING_LEVEL);
    mask.after(rest, [&mask] { mask.remove(); });
}

void payInStore(const std::string& key, const PaymentRow& package, double diamonds) {
    const std::string product = productOf(package);
    if (product.empty()) {
        log::info("no store of this device sells the package ", key);
        return showMsg("pay_noStore");
    }
    if (gEdition->hasTestStore) restTaps();
    gPlatform->pay(product, text::of(diamonds), key);
}

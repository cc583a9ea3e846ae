#include "game/shop/payment/StorePurchase.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Touches.h"
#include "game/platform/Platform.h"
#include "ui/prompts/Prompts.h"

/// Its product there. A desktop with a test store sells like Google's.
static std::string productOf(const PaymentRow& package) {
    const std::string system = engine().machine().phone.system();
    if (system == "ios") return package.ios_id;
    return system == "android" || gEdition->hasTestStore ? package.Android_id : "";
}

void payInStore(const std::string& key, const PaymentRow& package, double diamonds) {
    const std::string product = productOf(package);
    if (product.empty()) {
        log::info("no store of this device sells the package ", key);
        return showMsg("pay_noStore");
    }
    engine().touches().restAfterTap();  // no dialog of a store takes its second half on a desktop
    gPlatform->pay(product, text::of(diamonds), key);
}

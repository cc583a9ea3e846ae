/*
 * Builds the page on which a number of soldiers is chosen for dismissal. showDismissal() passes
 * the slider's count to the request, and its answer closes the page and informs the caller.
 */
#include "game/army/views/CityDismissal.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/views/SoldierParts.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVLabel.h"

std::unique_ptr<Node> newCityDismissal(const FireSoldier& info, std::function<void()> close) {
    constexpr int mostWithoutCount = 100;
    auto page = Layout::load("cityFireSoldier.layout");
    page->part<Label>("lvLabel").setText(Finished{text::of(_T("Lv_tips").text, info.lv)});
    page->part<Label>("numLabel").setText(_TC("castle_number"));
    const auto fire = [page = Weak<Node>(*page), info, close = std::move(close)](int count) {
        const auto fired = [=](const std::string& id, int left) {
            // The page may be gone by the time the answer comes. Then there is nothing to close,
            // but the caller's callback still runs.
            if (page) close();
            if (info.callback) info.callback(id, left);
        };
        _GPHP<HBarracksProxy>()->requestFireSoldier(
            info.id, count, info.isfire ? std::optional(Fire_Soldier::ofTheWounded) : std::nullopt, fired);
    };
    // Without a count the slider starts at 0 and reaches 100; with 12 it starts at 12, its limit.
    showDismissal(*page, {.soldier_id = info.id,
                          .num = info.num.value_or(0),
                          .most = info.num.value_or(mostWithoutCount),
                          .fire = fire});
    return page;
}

/*
 * Decides whether the GM panel opens: first by the account's `admin` flag, then by the edition's
 * `GM_OPEN`, and failing that by a code prompt, which gets the opening as its `then` callback.
 */
#include "game/gm/panel/GmGate.h"

#include "core/Edition.h"
#include "core/player/User.h"
#include "game/gm/GmMessages.h"
#include "game/gm/OpenTool.h"

#include <algorithm>
#include <cctype>

void openGmPanel() {
    if (!gUser->getModuleData("actorInfo")["admin"].truth()) return;
    const auto open = [] { openTool(GmPanel{}); };
    if (gEdition->GM_OPEN) return open();
    openTool(GmAccess{.ignoresCase = true, .then = open});
}

bool isAccessCode(std::string_view typed, bool ignoresCase) {
    const std::string& code = gEdition->VERTIFY;
    // The characters are taken as `unsigned char` because `std::toupper` is undefined for negative
    // values. Texts of different lengths are never equal here.
    return !code.empty() && std::ranges::equal(typed, code, [=](unsigned char a, unsigned char b) {
        return a == b || (ignoresCase && std::toupper(a) == std::toupper(b));
    });
}

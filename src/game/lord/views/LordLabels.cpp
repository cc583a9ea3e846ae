/*
 * Puts the lord's name line together from guild and lord data, and makes the rating number that
 * several panels place.
 */
#include "game/lord/views/LordLabels.h"

#include "core/language/LangManager.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/HGuildCommand.h"
#include "game/lord/HLordCommand.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVAtlasNum.h"

Finished lordNameLine() {
    const HLordCommand& lord = *_GPHC<HLordCommand>();
    return {text::of(withGuildTag(_GPHC<HGuildCommand>()->getGuildShortName(), lord.getLordName()), " ",
                     _T("Lv_tips"), lord.getLordLv())};
}

// `place` holds the number; the reference is for a caller who changes it later.
QVAtlasNum& addSwordNum(Node& place, double sword) {
    auto& number = place.add(createAtlasNum({.cfgId = 1, .num = sword}));
    number.setName("swordNum");
    number.setAnchor(anchor::centre);
    return number;
}

/*
 * Gathers what an icon needs from the function table, the button pictures and the icon's place in
 * its bar into one entry. Fields not named here, such as `isNotice`, `type` and `fun`, keep their
 * defaults, and `left_time` is set later by `UIViewHelp`.
 */
#include "game/hud/views/older/MainUIFunctionEntry.h"

#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "game/hud/views/HudButtons.h"
#include "ui/widgets/QVButton.h"

#include <cctype>

MainUIFunctionEntry MainUIFunctionEntry::getDataByType(const std::string& key) {
    const FunctionRow& row = functions::getConfigById(key);
    const ButtonImages images = hudImagesOf(key);
    const auto place = functions::getOlderIconPosWeight(key);
    MainUIFunctionEntry entry{.flag = key,
                              .text = "word_" + key + "_MB",
                              .normal = images.normal,
                              .pressed = images.pressed,
                              .levelLimit = row.lord_lv,
                              .taskLimit = row.task_id,
                              .isLight = row.need_flash,
                              .pendant = row.pendant,
                              .direction = int(place.direction),
                              .weight = place.index,
                              .controlId = guideIdOf(key)};
    // The letter is taken as unsigned because `std::tolower` is undefined for negative values.
    for (const unsigned char letter : key) entry.name += char(std::tolower(letter));

    // A running theme brings its own pictures and caption: the id "5" gives
    // "THEME_ACTIVITY_5_normal.png" and "word_5". Without an id the general ones stay.
    const auto theme = gUser->getModuleData("actorInfo")["theme"]["theme_id"].asText();
    if (key == "THEME_ACTIVITY" && theme) {
        entry.normal = "THEME_ACTIVITY_" + *theme + "_normal.png";
        entry.pressed = "THEME_ACTIVITY_" + *theme + "_pressed.png";
        entry.text = "word_" + *theme;
    }
    return entry;
}

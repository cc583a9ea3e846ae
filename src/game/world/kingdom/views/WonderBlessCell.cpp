/*
 * Fills one entry of a wonder's blessings: the text, the amount and the icon all come from
 * `Options` in the constructor, and nothing is renewed later.
 */
#include "game/world/kingdom/views/WonderBlessCell.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

WonderBlessCell::WonderBlessCell(const Options& options) {
    Layout& page = add(Layout::load("wonderBlessCell.layout"));
    setName("blessing_" + options.id);
    setSize(page.part("bg").size());
    page.part<Label>("des").setText(_T(text::of("buff_name_", options.target_f, "_", options.id)));
    // The share becomes percents: 0.25 is multiplied to 25 before the signs are put around it.
    page.part<Label>("num").setText(Finished{text::of("+", options.num * 100, "%")});

    // "hp" and "hp_p" have the same sign; other attributes keep that of the layout.
    const std::string attribute = options.id.substr(0, options.id.find('_'));
    // An id without "_" is taken whole. Code added below this return would be skipped for other
    // attributes.
    if (attribute != "atk" && attribute != "def" && attribute != "hp" && attribute != "magic") return;
    const std::string frame = "wonder_" + attribute + "_small.png";
    if (engine().pictures().has(frame))
        page.part<Sprite>("icon").setPicture(frame);
    else
        log::info("cannot get frames id = frameName = ", frame);
}

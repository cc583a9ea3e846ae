#include "game/lord/views/KingdomTitleIcon.h"

#include "core/language/LangManager.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "ui/tips/QVIconTips.h"

namespace {

/// The title's name, and a line for each of its effects.
Finished describe(int title) {
    return {text::of(_T(text::of("kingdom_title_", title)), "\n", describeEffects(text::of(title), "\n"))};
}

}  // namespace

KingdomTitleIcon::KingdomTitleIcon(int title) : Sprite(text::of("kingdom_icon_title_", title)) {
    setName("kingdomTitleIcon");
    setScale(0.8f);
    onTap([this, title] { gTips->show({.data = LabelTips{describe(title)}, .obj = *this}); });
}

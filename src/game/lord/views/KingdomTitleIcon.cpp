#include "game/lord/views/KingdomTitleIcon.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "ui/tips/TipsMessages.h"

namespace {

/// The title's name, and a line for each of its effects.
Finished describe(int title) {
    constexpr int takesAway = 2;
    std::string lines = _T(text::of("kingdom_title_", title)).text;
    for (const TitleBuff& buff : kingdomTitles[title])
        for (const auto& [effect, share] : buff.effect_show.entries())
            if (share.number() > 0)
                lines += text::of("\n", _T(text::of("buff_name_", buff.target_f, "_", effect)), " ",
                                  buff.judge == takesAway ? "-" : "+", share.number() * 100, "%");
    return {lines};
}

}  // namespace

KingdomTitleIcon::KingdomTitleIcon(int title) : Sprite(text::of("kingdom_icon_title_", title)) {
    setName("kingdomTitleIcon");
    setScale(0.8f);
    onTap([this, title] { tell(ShowTips{.data = LabelTips{describe(title)}, .obj = *this}); });
}

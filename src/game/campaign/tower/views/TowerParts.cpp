/*
 * Builds the small pieces that the tower's dialogs share: a difficulty's name, a row of reward
 * icons, a centred line of markup and a lord's portrait. Each helper fills a node that the caller
 * owns and passes in.
 */
#include "game/campaign/tower/views/TowerParts.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/tower/TowerRecords.h"
#include "game/campaign/tower/TowerTables.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/Portraits.h"

Finished difficultyName(std::string_view difficulty) {
    return _T(text::of("dungeons_difficulty_", tower::numberOf(difficulty)));
}

void showRewards(const Layout& page, std::string_view box, const Amounts<double>& rewards, float iconSize) {
    auto& icons = page.part<LayoutBox>(box);
    // Old icons go first, so a second call for the same box replaces the rewards instead of adding
    // to them.
    icons.removeChildren();
    for (const DropItems::Item& item : filterDropItems(rewards, {}).item)
        icons.add(createIcon({.id = item.id, .num = item.num}, {.size = iconSize, .tips = ShowTips{}}))
            .setName("reward_" + item.id);
    // The box places its icons only now, when all of them are in.
    icons.layOut();
}

void addMarkup(Node& place, const Finished& markup) {
    auto& line = place.make<RichText>(RichTextOptions{.color = QVColor::ricewhite});
    line.setMarkup(markup);
    line.align(anchor::centre, {});
}

Node& addPortrait(Node& place, const TowerClimber& lord, float scale) {
    Node& portrait = place.add(newHeroImg(lord.img, lord.head));
    portrait.setScale(scale);
    return portrait;
}

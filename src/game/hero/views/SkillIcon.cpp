/*
 * Draws a skill's icon as a button plate with the skill's picture in its middle, and registers it
 * under ICON_TYPE::SKILL. The picture is set by the callback given to data.id.
 */
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroTable.h"
#include "ui/icons/IconLayout.h"
#include "ui/widgets/QVButton.h"

namespace {

class SkillIcon : public IconLayout {
public:
    SkillIcon(const IconOptions& options, const SkillIconData& data) : IconLayout(options) {
        iconBg = &add(createButton({.images = "icon80_80.png"}));
        iconBg->setPosition(size().at(anchor::centre));
        iconBg->setScale(zoom);
        auto& picture = iconBg->make<Sprite>("DEF_80_80.png");
        picture.setPosition(iconBg->size().at(anchor::centre));
        icon = &picture;
        data.id.draw(scope(), "", [this, &picture](const std::string& id) {
            // An empty id or "0" changes nothing, so DEF_80_80.png stays until a real id comes.
            if (id.empty() || id == "0") return;
            item = id;
            picture.setPicture(hero::portrait(id));
        });
    }
};

const IconRow<SkillIcon, SkillIconData> row{ICON_TYPE::SKILL};

}  // namespace

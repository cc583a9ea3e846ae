/*
 * Builds the pieces that several hero screens share: coloured labels for ranks and qualities, the
 * framed bust, the red dot and sprites that play a sheet of frames. The functions keep no state
 * between calls; they read the config tables and the engine's pictures. New sprites go back to the
 * caller, who owns them, while the dot is handed straight to its node.
 */
#include "game/hero/views/HeroViewTools.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/GeometryFields.h"
#include "engine/Resources.h"
#include "engine/drawing/Pictures.h"
#include "engine/text/Label.h"
#include "game/hero/HeroMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/MilitaryRank.h"

#include <algorithm>

namespace {

struct BustFraming {
    Vec2 anchor{0.5f, 0.5f};  ///< the point of the picture that lies in the middle of its room
    float scale = 1;
};

}  // namespace

template <>
Fields<BustFraming> fieldsOf() {
    return {{"anchor", &BustFraming::anchor}, {"scale", &BustFraming::scale}};
}

/// By hero; only for the busts that don't fit as they are.
static const ConfigTable<BustFraming> HERO_EXT_CFG{"hero_ext_cfg"};

namespace heroView {

FrameOptions frame(DialogOptions dialog) {
    return {.title = "word_hero", .style = FRAME_STYLE::eBig, .hasBackground = false, .dialog = dialog};
}

Finished nameLine(const std::string& id, int level) {
    return {text::of(_T("hero_name_" + id), " ", _T("Lv_tips"), level)};
}

void showRank(Label& label, int rank) {
    label.setText(_T(text::of("rank_name_RK", rank)));
    label.setColor(militaryColor(rank));
}

// The quality is clamped first, so 0 takes the colour of 1 and a value above hero::topQuality that
// of the top. Quality 3 reads index 2, darkgold. There are four colours, so hero::topQuality must
// not go beyond 4 without a new one.
Color qualityColor(int quality) {
    constexpr Color colors[] = {QVColor::ricewhite, QVColor::violet, QVColor::darkgold, QVColor::red};
    return colors[std::clamp(quality, 1, hero::topQuality) - 1];
}

void showQuality(Label& label, int quality) {
    label.setText(_T(text::of("hero_quality_", quality)));
    label.setColor(qualityColor(quality));
}

std::unique_ptr<Sprite> createBust(const std::string& id, Size room) {
    auto bust = std::make_unique<Sprite>(engine().pictures().get("hero_img_" + id, "bust_default.png"));
    bust->setName("bust");
    bust->setScale(HERO_EXT_CFG[id].scale);
    // The anchor point of the picture is laid on the middle of the room. With anchor y 0.7, a
    // picture 400 high at scale 1 has its point at 280; in a room 300 high that comes to 150, so
    // the picture starts 130 below the room's edge.
    bust->align(HERO_EXT_CFG[id].anchor, room.at(anchor::centre));
    return bust;
}

bool hasPaintedBust(const std::string& id) { return engine().resources().has("hero_img_" + id + ".png"); }

void showDot(Node& node, RedTip& tip, Vec2 inset) {
    // The earlier dot is found by the name that is set below, so a repeated call leaves one dot.
    // Keep both names alike.
    if (Node* earlier = node.child("dot")) earlier->remove();
    auto& dot = node.add(std::make_unique<RedTipPoint>(), 1);
    dot.setName("dot");
    // On a node of 100 x 80 an inset of 6, 6 puts the dot at 94, 74.
    dot.setPosition(node.size().at(anchor::rightTop) - inset);
    dot.bind(tip);
}

Action playEffect(const std::string& name) {
    // The sheet is loaded first, because the animation is then looked up by the same name.
    engine().pictures().loadSheet(name);
    return act::play(gAnimation->getAnimation(name));
}

std::unique_ptr<Sprite> createLoop(const std::string& name, float interval) {
    engine().pictures().loadSheet(name);
    return gAnimation->getPlayingAnimation(name, interval);
}

void openSoulSources(const std::string& id, ACCESS_WAY way) {
    gHeroMgr->openView(ItemAccess{.item = heroes[id].soulstone, .isSoul = true, .asker = id, .typeId = way});
}

}  // namespace heroView

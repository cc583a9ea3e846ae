/*
 * Shows the map in small and keeps one sprite per name in marks_. The first update for a name
 * creates its mark, and later ones move that same sprite. The player, the other actors and the
 * bosses share this one set of names, so their keys must differ.
 */
#include "game/arena/boss/views/WorldBossMapView.h"

#include "engine/drawing/Shader.h"

namespace {

constexpr const char* ownMark = "player";
enum Order { Others, Own, Bosses };

}  // namespace

WorldBossMapView::WorldBossMapView(Size mapSize) : Sprite("WorldBossMiniMap.png"), mapSize_(mapSize) {
    setName("miniMap");
}

// Scales each axis by itself: x = 1000 on a map 4000 wide lands a quarter of the way along the
// picture.
Vec2 WorldBossMapView::convert(Vec2 place) const {
    return {place.x / mapSize_.width * size().width, place.y / mapSize_.height * size().height};
}

Sprite& WorldBossMapView::mark(const std::string& name, const char* picture, int order) {
    // An unknown name gets a null entry here, and the reference lets the new sprite go straight
    // into it.
    Sprite*& mark = marks_[name];
    if (!mark) {
        mark = &add(std::make_unique<Sprite>(picture), order);
        mark->setName("mark_" + name);
    }
    return *mark;
}

void WorldBossMapView::updatePlayer(Vec2 place) {
    mark(ownMark, "WorldBossPlayer.png", Own).setPosition(convert(place));
}

void WorldBossMapView::updateActor(const std::string& uid, Vec2 place) {
    constexpr int gliding = 1;  // the tag
    constexpr float speed = 100;
    // Asked before mark(), which would enter the uid and make everybody look known.
    const bool isNew = !marks_.contains(uid);
    Sprite& actor = mark(uid, "WorldBoss_Actor.png", Others);
    const Vec2 to = convert(place);
    actor.stop(gliding);
    // A new mark has no earlier place to glide from. A known one moves at 100 units a second, so
    // 50 units take half a second.
    if (isNew) return actor.setPosition(to);
    actor.run(act::moveTo(length(to - actor.position()) / speed, to), gliding);
}

void WorldBossMapView::removeActor(const std::string& uid) {
    const auto found = marks_.find(uid);
    if (found == marks_.end()) return;
    found->second->remove();
    marks_.erase(found);
}

void WorldBossMapView::updateBoss(const MapBoss& boss, Vec2 place, bool visible) {
    const bool isNew = !marks_.contains(boss.BossId);
    Sprite& mark = this->mark(boss.BossId, boss.isBig() ? "WorldBigBoss.png" : "WorldSmallBoss.png", Bosses);
    // Hooked up once, when the mark is new, though updates come again and again.
    if (isNew) mark.onTap([this, id = boss.BossId] { bossTapped(id); });
    mark.setPosition(convert(place));
    mark.setVisible(visible);
    mark.setShader(boss.isFallen() ? Shader::grey() : nullptr);
}

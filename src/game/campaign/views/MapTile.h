#pragma once

#include "base/Signal.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/DungeonProgress.h"

class Layout;

/// A place on the campaign's map. It shows the chapter that the chosen difficulty has there.
class MapTile : public Sprite {
public:
    /// Adds a tile to the map, and its overlay above all tiles.
    static MapTile& addTo(Node& map, const ChapterRow& chapter);

    /// Null hides the tile.
    void setChapter(const ChapterRow* chapter);
    const ChapterRow* chapter() const { return chapter_; }
    bool isUnlocked() const { return bUnlock_; }
    /// Not yet won to its end.
    bool isUnfinished() const { return bUnlock_ && grade_ <= 0; }
    void showSword(bool shown);
    Vec2 getTileCenterPos() const { return box().centre(); }

    /// Acts as a tap: emits `clicked`, or tells the player what he lacks.
    void onClicked();
    Signal<const ChapterRow&> clicked;

private:
    explicit MapTile(const ChapterRow& chapter);
    void showOverlay();
    void explainLock() const;

    const ChapterRow* chapter_ = nullptr;
    ChapterUnlock unlock_;
    bool bUnlock_ = false;
    int grade_ = 0;
    Layout* overlay_ = nullptr;  ///< a sibling, which lives as long as the tile
    Node* sword_ = nullptr;
};

#include "engine/nodes/Sprite.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/world/map/MapSignMessages.h"
#include "ui/screens/Widgets.h"

/// The padlock over a prison that holds lords: bare on the world map, in a trembling bubble in the city.
class LordGrabSprite : public Sprite {
public:
    explicit LordGrabSprite(const LordGrab& options) : Sprite(options.inCity ? "100x100.png" : padlock) {
        setName("LordGrab");
        setAnchor(anchor::bottom);
        if (!options.inCity) return;
        make<Sprite>(padlock).setPosition(size().at(anchor::centre) + Vec2{0, 15});
        run(trembling());
    }

private:
    static constexpr const char* padlock = "prison_lord_lock.png";
};

static const WidgetRow<LordGrabSprite, LordGrab> row;

#include "engine/nodes/Sprite.h"
#include "ui/screens/Mediator.h"

struct SHOW_ARCHERBARRACKSVIEW {};
struct REMOVE_ARCHERBARRACKSVIEW {};

/// Holds the place of a screen for the archers, who are trained in `BarracksView` like all others.
class ArcherBarracksView : public UiScreen<SHOW_ARCHERBARRACKSVIEW> {
    void build() override { make<Sprite>("debugSquare.png").setPosition({480, 320}); }
};

static const ScreenRow<Mediator<ArcherBarracksView, REMOVE_ARCHERBARRACKSVIEW>> row{ScreenTable::City, 1};

// The lords whom a city on the map holds: a padlock beside its card, and the list behind it.

#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/world/cells/views/CellCard.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// It comes with the details of the city, and goes with the card.
class castleWantedView : public UiScreen<SHOW_CASTLE_WANTED_VIEW> {
public:
    // Details can arrive repeatedly while the card is open. Only the first that carry a jail list
    // add a padlock; later ones return at once, as do those without city details or without a
    // list.
    void takeDetail(const MapMeshDetailDataStruct& detail) {
        if (padlock_ || !detail.mapCityDetail || !detail.mapCityDetail->jailList) return;
        constexpr Vec2 fromMiddle{318, 118};  ///< on the card, below its star
        auto& padlock =
            add(createButton({.images = {"btn_cell_wanted_normal.png", "btn_cell_wanted_pressed.png"}}));
        padlock.setName("btnWanted");
        // The same test as in CellCard's constructor, so the padlock lands at the card's edge. The
        // offset points into the screen: 118 down from the top edge, or 118 up from the bottom
        // one.
        const bool isCardAbove = isLowOnScreen(detail.meshId());
        const Vec2 edge = engine().screen().at(isCardAbove ? anchor::top : anchor::bottom);
        padlock.setPosition(edge + Vec2{fromMiddle.x, isCardAbove ? -fromMiddle.y : fromMiddle.y});
        // The list is copied, since the details are only borrowed for this call.
        padlock.onClicked(
            [list = *detail.mapCityDetail->jailList] { _GSN(SHOW_CASTLE_WANTED_LIST_VIEW{list}); });
        padlock_ = padlock;
    }

private:
    void build() override { stayBelow(); }

    // Empty until the padlock exists, so it also serves as the mark that one has been added.
    Weak<Node> padlock_;
};

// CellScreen::removeUI() sends REMOVE_TILE_SELECTED_SPRITE as its last step, and that takes this
// screen away together with the card.
class castleWantedMediator : public Mediator<castleWantedView, REMOVE_TILE_SELECTED_SPRITE> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        // The base's registrations come first and must stay, or the mediator would lose those it
        // sets up itself.
        Mediator::registerAllNotificationCode();
        whileShown<SC_MAP_DETAIL_DATA>([this](const auto& detail) { getView().takeDetail(detail.cell); });
    }
};

class castleWantedListView : public UiScreen<SHOW_CASTLE_WANTED_LIST_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("castleWanted.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        for (const auto& [uid, name] : options().jailList) {
            auto row = Layout::load("castleWantedRow.layout");
            // The name is a finished text, so it is not looked up as a language key.
            row->part<Label>("name").setText(Finished{name});
            row->part<QVButton>("btnProfile").onClicked([this, uid] {
                removeUI();
                gSceneMgr->getScene().openView(CheckLord{uid});
            });
            page.part<ListView>("list").addRow(std::move(row));
        }
    }
};

static const ScreenRow<castleWantedMediator> button{ScreenTable::World, 11};
static const ScreenRow<Mediator<castleWantedListView>> list{
    ScreenTable::World, 12, {{{"u3", "Corwin"}, {"u6", "Tamsin"}}}};

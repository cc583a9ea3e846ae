/*
 * Edits one camp of the test battles on a grid of its own. The camp is read from `mDebug` when the
 * view opens, dragging and tapping change `grid_` alone, and `store()` writes the result back;
 * leaving by another way drops the changes. A touch goes through `drag()`, which picks a hero on
 * the strip, carries his name and ends in `drop()` and `endDrag()`. Apart from the view, a session
 * rule answers `EnterFormation` with the formation screen of `testFights`.
 */
#include "core/player/SessionStart.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/formation/FormationDebugMessages.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/gm/OpenTool.h"
#include "game/gm/battletest/DebugMgr.h"
#include "game/gm/formation/FormationGrid.h"
#include "game/gm/formation/SoldierViewMessages.h"
#include "game/gm/views/PlainList.h"
#include "game/gm/views/PlainPage.h"
#include "game/hero/HeroTable.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/prompts/Prompts.h"

namespace {

std::unique_ptr<Label> createName(const std::string& hero) {
    return createLabel(
        {.text = Words::key(heroes[hero].name), .color = QVColor::white, .align = Align::Centre});
}

/// Arranges a camp of the test battles: heroes are dragged from the strip onto the nine places, and a tap
/// empties a place.
class FormationView : public BaseView {
public:
    explicit FormationView(const FormationEditor& edited) : edited_(edited) {}

private:
    void init() override {
        Layout& page = openPlainPage(*this, "testFormation.layout", QVColor::black);
        page.part<QVButton>("btnNext").onClicked([this] { store(); });
        page.part<QVButton>("btnRules").onClicked([this] {
            gSceneMgr->getScene().openView(BattleRules{}, this);
        });
        createStrip(page.part<ListView>("heroes"));
        createGrid(page.part("grid"));
        // Touches are taken by the whole view, since a drag begins on the strip and ends on the
        // grid.
        onTouch([this](const Touch& touch) { return drag(touch); });
    }

    void createStrip(ListView& strip) {
        strip_ = &strip;
        for (const std::string& hero : hero::getAllHeroId()) {
            auto portrait = std::make_unique<Sprite>(hero::portrait(hero));
            portrait->setLayoutSize({120, 80});
            // The id travels as the name of the node; `heroAt()` reads it from there.
            portrait->setName(hero);
            strip.addRow(std::move(portrait));
        }
        dressList(strip, QVColor::white, "barH.png");
        strip.clicked.connect(scope(), [this](const Node&, int) {
            gSceneMgr->getScene().openView(FormationSoldiers{.isEnemy = edited_.isEnemy}, this);
        });
    }

    void createGrid(Node& middle) {
        constexpr float step = 180;
        constexpr int inColumn = 3;
        for (int index = 0; index < FormationGrid::places; ++index) {
            auto& place = middle.make<Sprite>("debugSquare.png");
            // The places fill columns from the right, each from the top down: place 1 is at (180,
            // 180), place 4 at (0, 180) and place 9 at (-180, -180).
            place.setPosition(Vec2{1 - float(index / inColumn), 1 - float(index % inColumn)} * step);
            place.setName(text::of("place", index + 1));
            places_.push_back(&place);
        }
        // An entry that the grid refuses, such as a hero who is there twice, is left out without a
        // message.
        for (const TestEntry& entry : mDebug->formation(edited_.mode, edited_.isEnemy))
            grid_.place(entry.team_pos, entry.heroid);
        showGrid();
    }

    // Draws all places anew from the grid. Positions count from 1 and `places_` from 0.
    void showGrid() {
        for (int index = 0; index < FormationGrid::places; ++index) {
            Node& place = *places_[index];
            place.removeChildren();
            const auto found = grid_.heroes().find(index + 1);
            if (found != grid_.heroes().end())
                place.add(createName(found->second)).setPosition(place.size().at(anchor::centre));
        }
    }

    void store() {
        TestFormation formation;
        // The map yields the ascending positions that a `TestFormation` promises. The grid knows
        // just position and hero, so the other fields of an entry come anew from `heroTemp()`.
        for (const auto& [position, hero] : grid_.heroes())
            formation.push_back(DebugMgr::heroTemp(position, hero));
        mDebug->setFormation(edited_.mode, edited_.isEnemy, std::move(formation));
        // Comes last, as the view and its members may be gone afterwards.
        gSceneMgr->getScene().removeView(*this);
    }

    // --- Dragging: the name of the hero follows the finger as soon as that has left the strip.

    TouchAnswer drag(const Touch& touch) {
        switch (touch.phase) {
            case TouchPhase::Began:
                // While one finger is down a second one is not taken up, so `hero_` stays that of
                // the first.
                if (finger_) return TouchAnswer::Look;
                finger_ = touch.id;
                hero_ = heroAt(touch.point);
                break;
            case TouchPhase::Moved:
                // Moves on the strip are left to its scrolling. A name already carried stays where
                // it was while the finger is back over the strip.
                if (!hero_.empty() && !strip_->isHit(touch.point)) carry(touch.point);
                break;
            case TouchPhase::Ended:
                // The drop needs the hero and the carried name, which `endDrag()` clears. A
                // cancelled touch skips it and leaves the grid unchanged.
                drop(touch.point);
                [[fallthrough]];
            case TouchPhase::Cancelled:
                endDrag();
        }
        return TouchAnswer::Claim;
    }

    std::string heroAt(Vec2 point) const {
        // Rows scrolled out of sight may still lie under a point outside the strip, so the strip
        // itself is asked first.
        if (!strip_->isHit(point)) return {};
        for (int position = 1; position <= strip_->rowCount(); ++position)
            if (strip_->row(position).isHit(point)) return strip_->row(position).name();
        return {};
    }

    void carry(Vec2 point) {
        if (!carried_) {
            carried_ = add(createName(hero_));
            strip_->setTouchable(false);  // it must not scroll on
        }
        carried_->setPosition(fromScreen(point));
    }

    void drop(Vec2 point) {
        const auto place = std::find_if(places_.begin(), places_.end(),
                                        [&](const Node* place) { return place->isHit(point); });
        if (place == places_.end()) return;
        const int position = int(place - places_.begin()) + 1;
        // With nothing carried, a touch that ends on a place empties it, wherever it began. With a
        // name carried the grid decides: H1 standing on 2 can't be dropped on 5 until place 2 has
        // been emptied.
        if (!carried_)
            grid_.clear(position);
        else if (!grid_.place(position, hero_))
            showMsg("msg_code_425", toolLevel);
        showGrid();
    }

    // Runs at the end of a touch whether or not a name was carried, so the strip can scroll again
    // and the next finger is accepted.
    void endDrag() {
        if (carried_) carried_->remove();
        carried_ = {};
        strip_->setTouchable(true);
        hero_.clear();
        finger_.reset();
    }

    const FormationEditor edited_;
    FormationGrid grid_;
    std::vector<Node*> places_;
    ListView* strip_ = nullptr;

    std::optional<int> finger_;
    std::string hero_;  ///< on whose portrait the finger came down
    Weak<Label> carried_;
};

const ViewRow<FormationView> row{"app.battle.formation.FormationView",
                                 FormationEditor{.mode = DebugMgr::PVP, .isEnemy = true}};

// Bound to the session and not to a view, so the request is answered while no editor is open.
const SessionStart older("formation editor", {[](const Scope& session) {
                             gQuestions->obey<EnterFormation>(
                                 session, [](const auto&) { gBattleMgr->testFights.enterFormation(); });
                         }});

}  // namespace

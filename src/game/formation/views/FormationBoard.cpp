/*
 * Turns touches into changes of the draft, and draws the figures from the draft alone. List heads,
 * places and the recycle box become drag items; a drag passes `onDragUpBefore` and
 * `onDragDownBefore`, and `onDragDownAfter` hands the drop to the draft. Both the draft's
 * `changed` signal and the end of a touch lead to `refresh`, so a refused or abandoned drag needs
 * no undoing. `carried_` names the hero in between and also narrows what `placeAt` accepts.
 */
#include "game/formation/views/FormationBoard.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/formation/views/FormationAreaPanel.h"
#include "game/formation/views/HeroList.h"
#include "game/formation/views/HeroListHead.h"
#include "ui/effects/QVGuideFinger.h"
#include "ui/lists/QVDragForFormation.h"
#include "ui/lists/QVListView.h"
#include "ui/prompts/Prompts.h"
#include "ui/sound/MusicManager.h"

#include <ranges>
#include <utility>

namespace {

using enum QVDragForFormation::DRAG_GROUP;

constexpr int guideOrder = 0, dragOrder = 1;
constexpr float longestTap = 15;

DragHero* figureOf(const QVDragItem& item) { return static_cast<DragHero*>(item.getDragObj()); }

DropTarget targetOf(const QVDragItem& item) {
    if (item.getGroup() == FMT_BOX) return {DropTarget::Place, item.index};
    return {item.getGroup() == RECYCLE_BOX ? DropTarget::Recycle : DropTarget::Head};
}

}  // namespace

FormationBoard::FormationBoard(std::shared_ptr<FormationDraft> draft, Parts parts)
    : draft_(std::move(draft)), parts_(std::move(parts)) {
    drag_ = &add(
        createDrag4Fmt({.bExchangeModel = true, .touchOffsetDis = longestTap, .isCleanWhenObjRemove = false}),
        dragOrder);
    drag_->setSwallows(false);
    drag_->registStateChange([this](const DragEvent& event) { return onDragStateChange(event); });
    // The list is untouchable during a drag, so that it does not move along with the finger. It
    // becomes touchable again before the figures are put in order.
    drag_->swallowsTouch.connect(scope(), [this](bool isDragging) {
        if (parts_.list) parts_.list->getList().setTouchable(!isDragging);
        if (!isDragging) onTouchOver();
    });
    addItems();
    if (parts_.list)
        parts_.list->itemClicked.connect(scope(), [this](const std::string& hero) {
            if (isLocked_) return;
            draft_->placeOf(hero) ? draft_->takeOff(hero) : showMsg("wall_dragHero");
        });
    draft_->changed.connect(scope(), [this] { refresh(); });
    draft_->guideChanged.connect(scope(), [this] { showGuide(); });
    refresh();
}

/// The `index` of an item is its head's position in the list, or its place.
void FormationBoard::addItems() {
    const auto addItem = [this](Node& box, int group, int index) -> QVDragItem& {
        items_.push_back(&drag_->addDragItem(box, {}, group));
        items_.back()->index = index;
        return *items_.back();
    };
    if (parts_.list) {
        int index = 0;
        // `heroOf` uses this index to look into the list's heads again, so their order must not
        // change while the board lives.
        for (HeroListHead* head : parts_.list->getAryHeroHead()) addItem(*head, LIST_HERO, index++);
    }
    for (int id = 1; id <= formation::places; ++id) {
        FormationPos& place = *parts_.area.getFormationBoxById(id);
        addItem(place, FMT_BOX, id).covered.connect(place.scope(), [&place](bool on) { place.isCol(on); });
        // Finger and drop are judged by figure and diamond instead of the box's own bounds, since
        // neighbouring places overlap as rectangles.
        place.setHitTest([this, &place, id](Vec2 own) { return placeAt(place.toScreen()(own)) == id; });
    }
    if (parts_.recycleBox) addItem(*parts_.recycleBox, RECYCLE_BOX, 0);
}

void FormationBoard::lock() {
    // Clicks on the list arrive through its own signal and not through the drag control, so they
    // need this flag as well.
    isLocked_ = true;
    drag_->setTouchable(false);
}

// --- From the finger to the draft

/// A hero rises over the ground of the places behind him, and a finger on him means his own. During a drag
/// that holds only for where the carried one stood.
int FormationBoard::placeAt(Vec2 onScreen) const {
    const Vec2 point = parts_.area.fromScreen(onScreen);
    // The places were added in rising order, so walking backwards lets the higher number win where
    // two bodies overlap. Only if no body is hit does the ground decide.
    for (const QVDragItem* item : items_ | std::views::reverse) {
        const DragHero* figure = item->getGroup() == FMT_BOX ? figureOf(*item) : nullptr;
        if (figure && (carried_.empty() || carried_ == figure->getId()) &&
            figure->body().contains(point - item->getDragBox()->position()))
            return item->index;
    }
    return parts_.area.placeAt(onScreen);
}

bool FormationBoard::onDragStateChange(const DragEvent& event) {
    switch (event.name) {
        case EVENT_DRAG::eDragUpBefore:
            return onDragUpBefore(event);
        case EVENT_DRAG::eDragDownBefore:
            return onDragDownBefore(event);
        case EVENT_DRAG::eDragDownAfter:
            onDragDownAfter(event);
            break;
        case EVENT_DRAG::eDragOnClicked:
            carried_.clear();  // a tap that ends just over the border of the next place is no drop
            if (event.dragItem.getGroup() != FMT_BOX || draft_->guide().bGuide) break;
            // The id is passed as a copy, so it stays valid even if a listener changes the draft
            // that holds the record.
            if (const HeroRecord* hero = heroOf(event.dragItem)) heroTapped(std::string(hero->id));
            break;
        default:
            break;
    }
    return true;
}

bool FormationBoard::onDragUpBefore(const DragEvent& event) {
    const HeroRecord* hero = heroOf(event.dragItem);
    if (!hero || isRefused_) return false;
    // The heads of other pages lie beside the list, unseen.
    if (event.dragItem.getGroup() == LIST_HERO &&
        !parts_.list->getList().isTouchedViewRect(event.dragItem.getDragBox()->screenPosition()))
        return false;
    // A refusal lasts until `onTouchOver`, so the same touch does not ask again. The owner's check
    // is called only if the draft agrees, and it must be set, because calling an empty
    // `std::function` throws.
    isRefused_ = !draft_->mayPickUp(hero->id) || !parts_.mayPickUp(*hero);
    if (isRefused_) return false;
    carried_ = hero->id;
    // Figures in the list are hidden until now; showing this one is what makes it load its
    // pictures.
    figureOf(event.dragItem)->showHero(true);
    return true;
}

bool FormationBoard::onDragDownBefore(const DragEvent& event) const {
    // This has to come first, because `targetOf` below needs an item to refer to.
    if (!event.tagItem) return false;
    if (parts_.list && QVDrag::handlerScrollView(parts_.list->getList(), event.pos)) return false;
    return draft_->mayDrop(carried_, targetOf(*event.tagItem));
}

void FormationBoard::onDragDownAfter(const DragEvent& event) {
    // The name is taken out before the drop. Should the draft report its change during `drop`,
    // `refresh` then finds nobody carried and keeps the list's figures hidden.
    const std::string hero = std::exchange(carried_, {});
    const DropTarget target = targetOf(*event.tagItem);
    const auto outcome = draft_->drop(hero, target);
    if (outcome == FormationDraft::Drop::OverLimit) showMsg(_T(draft_->limit().refusal));
    // Voice, task events and `tell` follow only a completed drop on a place. One on the recycle
    // box or on a head ends here.
    if (outcome != FormationDraft::Drop::Done || target.group != DropTarget::Place) return;

    if (event.dragItem.getGroup() == LIST_HERO) playHeroEffect(hero);
    const doGuide::Step step = draft_->guide().bGuide ? draft_->guide().guide_step : doGuide::None;
    if (step == doGuide::PlaceToPlace) gEvent->dispatchTaskEvent(FormationMoveEnd_1{});
    if (step == doGuide::ListToPlace) gEvent->dispatchTaskEvent(FormationMoveEnd_2{});
    tell(MoveHeroInFormation{hero});
}

/// However a drag has ended, the figures go where the draft has them.
void FormationBoard::onTouchOver() {
    carried_.clear();
    isRefused_ = false;
    refresh();
}

void FormationBoard::playHeroEffect(const std::string& hero) {
    if (!gLanguage->isSimplifiedChinese()) return;
    // The previous hero's voice is cut off, so that quick drops do not talk over each other. Hero
    // "H3" plays "H3.mp3".
    if (!lastVoice_.empty()) gMusic->stopEffect(lastVoice_);
    lastVoice_ = hero + ".mp3";
    gMusic->playEffect(lastVoice_);
}

// --- From the draft to the screen

const HeroRecord* FormationBoard::heroOf(const QVDragItem& item) const {
    if (item.getGroup() == FMT_BOX) return draft_->heroAt(item.index);
    if (item.getGroup() != LIST_HERO) return nullptr;
    const std::string& id = parts_.list->getAryHeroHead()[item.index]->getId();
    // A placed hero yields null for his head, so he has one figure, on his place, and cannot be
    // dragged from the list a second time.
    return draft_->placeOf(id) ? nullptr : draft_->find(id);
}

void FormationBoard::refresh() {
    // A figure that goes to another place is kept, with its sheets; one that goes to the list is not.
    std::map<std::string, std::unique_ptr<Node>> moving;
    // All misplaced figures are taken out before any item is filled. If H1 and H2 swap places 1
    // and 2, both wait in `moving` when place 1 asks for H2; in a single pass his figure would
    // still be held by place 2. What nobody claims is destroyed with the map.
    for (QVDragItem* item : items_) {
        const DragHero* figure = figureOf(*item);
        const HeroRecord* hero = heroOf(*item);
        if (figure && (!hero || hero->id != figure->getId())) moving[figure->getId()] = item->takeDragObj();
    }
    for (QVDragItem* item : items_) {
        const HeroRecord* hero = heroOf(*item);
        const bool isPlace = item->getGroup() == FMT_BOX;
        if (isPlace) parts_.area.getFormationBoxById(item->index)->isLack(draft_->isLack(item->index));
        if (!hero) continue;
        if (!figureOf(*item)) {
            DragHeroOptions hidden = parts_.look;
            // A new figure starts hidden, so `setData` and `setState` below only store their
            // values and `showHero` draws once, with the right state. In the list it stays hidden
            // unless it is the carried one.
            hidden.bShow = false;
            auto& kept = moving[hero->id];
            item->setDragObj(isPlace && kept ? std::move(kept) : std::make_unique<DragHero>(*hero, hidden));
        }
        DragHero& figure = *figureOf(*item);
        figure.setName("figure_" + hero->id);
        figure.setData(*hero);
        figure.setState(isPlace ? DragHeroOptions::FIX_PLACED : DragHeroOptions::UN_PLACED);
        figure.showHero(isPlace || hero->id == carried_);
    }
    if (!parts_.list) return;
    for (HeroListHead* head : parts_.list->getAryHeroHead())
        head->setPlaced(draft_->placeOf(head->getId()).has_value());
}

void FormationBoard::showGuide() {
    // The old mask goes first, so a new step replaces it and the end of the guide leaves none
    // behind.
    if (guide_) guide_->remove();
    const doGuide& guide = draft_->guide();
    if (!guide.bGuide) return;

    Node& mask = add(std::make_unique<Node>(), guideOrder);
    mask.setName("guideMask");
    mask.setSize(engine().screen());
    // The mask claims touches but has order 0, below the drag control's 1, so the guided drag can
    // still take the finger.
    mask.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    guide_ = mask;

    // Place 0 does not exist, so a guide without a starting place gets null here and falls back to
    // the hero's head.
    const Node* from = parts_.area.getFormationBoxById(guide.org_pos.value_or(0));
    if (!from && guide.org_hero_id && parts_.list) {
        // The list has to turn before the head's position is read, or the finger would start from
        // where the head lies on an unseen page.
        parts_.list->turnTo(*guide.org_hero_id);
        from = parts_.list->getHeroHeadById(*guide.org_hero_id);
    }
    const Node* to = parts_.area.getFormationBoxById(guide.tag_pos.value_or(0));
    if (!from || !to) return;
    const auto holeOver = [side = guide.circle_dia](const Node& box) {
        const Vec2 middle = box.screenPosition();
        // The square is centred on the box: a side of 100 around {300, 200} gives {250, 150, 100,
        // 100}.
        return Rect{middle.x - side / 2, middle.y - side / 2, side, side};
    };
    mask.make<QVGuideFinger>(holeOver(*from), holeOver(*to)).setName("guideFinger");
}

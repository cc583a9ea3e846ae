/*
 * Builds the parade ground: squares of soldiers and a row of heroes on one turned node. Soldiers
 * are drawn at once from a stock, and only if their squares have changed. Heroes can come later,
 * since createHeros() makes an empty row and fillHeroRow() fills it when the formation arrives.
 * leaders_ and the tags of the models share one order, by which getHeroIndex() and getHeros() find
 * a hero.
 */
#include "game/army/parade/views/SoldierFormation.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/parade/views/CitySoldier.h"
#include "game/formation/FormationMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"

#include <algorithm>
#include <numbers>

namespace {

/// Degrees by which the ground is turned; every figure is turned back, so that it stands upright.
constexpr float slant = 27.469f;
// From one square to the next it is 3 * 20 + 15 = 75.
constexpr float dist = 20, square_dist = 15, squarePitch = parade::row * dist + square_dist;

/// The formation with which an account without a lord plays the opening story.
struct ViewStartFormation {
    static constexpr auto action = "AttackAction.cViewForm";
    Data fields() const { return Data::map({{"type", 0}}); }
    using Answer = FormationStore;
    static Answer read(const Data& info) { return {readFormations(info["formation"])}; }
};

}  // namespace

SoldierFormation::SoldierFormation() : squares_(make<Node>()) {
    setName("parade");
    setRotation(slant);
}

// --- Soldiers

void SoldierFormation::createSoldiers() { showSoldiers(_GPHC<HBarracksCommand>()->getData().soldierData); }

void SoldierFormation::showSoldiers(const std::map<std::string, SoldierDataStruct>& stock) {
    auto squares = parade::squaresOf(stock);
    // The stock may change without changing the squares; then the figures stay as they are.
    if (squares == shown_) return;
    shown_ = std::move(squares);
    squares_.removeChildren();
    engine().pictures().loadSheet(
        "city_parade");  // all kinds on one texture, so that they are drawn together
    for (int number = 0; number < std::ssize(shown_); ++number) addSquare(number, shown_[number]);
}

void SoldierFormation::addSquare(int number, const parade::Square& square) {
    const int line = number / parade::square_row, column = number % parade::square_row;
    Node& node = squares_.add(std::make_unique<Node>(), line);
    node.setName(text::of("square", line, '_', column));
    for (int i = 0; i < square.figures; ++i) {
        const float y = -dist * float(i / parade::row) - squarePitch * float(line);
        const float x = dist * float(i % parade::row) + squarePitch * float(column);
        auto& figure = node.make<Sprite>("soldier" + square.kind + "_stand.png");
        // Lines further down are shifted left by y / sqrt2, which slants the block: at y = -75 by
        // about 53.
        figure.setPosition({x + y / std::numbers::sqrt2_v<float>, y});
        figure.setRotation(-slant);
    }
}

Node* SoldierFormation::getSoldiers(int line, int column) const {
    return squares_.child(text::of("square", line, '_', column));
}

// --- Heroes

void SoldierFormation::createHeros(bool force) {
    if (heroRow_ && !force) return;
    if (heroRow_) heroRow_->remove();
    // Until the formation arrives, getHeroIndex() finds nobody.
    leaders_.clear();
    heroRow_ = make<Node>();
    heroRow_->align(anchor::centre, {255, 150});

    // The row is captured, so that an answer to an earlier call finds its own row removed and
    // doesn't fill the new one.
    const auto fill = [this, row = heroRow_](const FormationStore& store) {
        if (row) fillHeroRow(store);
    };
    if (gLordMgr->isHaveLord()) return gFormationMgr->getFormation({scope(), fill});
    gNetwork->request(scope(), ViewStartFormation{}, [fill](const Reply<ViewStartFormation>& reply) {
        // A failed request leaves the row empty.
        if (reply) fill(reply.answer);
    });
}

void SoldierFormation::fillHeroRow(const FormationStore& store) {
    leaders_ = parade::firstTeamOf(store);
    heroRow_->setSize({95 * float(leaders_.size()), 150});
    for (int index = 0; index < std::ssize(leaders_); ++index) {
        Node& model = heroRow_->add(createHeroModel(leaders_[index].hero));
        // Tags start at 1, and getHeros() adds the same 1. Removing a hero for the march doesn't
        // shift the others.
        model.setTag(index + 1);
        model.setPosition({110 * float(index), -10});
        model.setRotation(-slant);
    }
}

std::optional<int> SoldierFormation::getHeroIndex(const std::string& hero) const {
    const auto found = std::ranges::find(leaders_, hero, &parade::Leader::hero);
    return found == leaders_.end() ? std::nullopt : std::optional(int(found - leaders_.begin()));
}

Node* SoldierFormation::getHeros(std::optional<int> index) const {
    // An empty index, which getHeroIndex() gives for a hero outside the team, leads to no node.
    return index && heroRow_ ? heroRow_->childByTag(*index + 1) : nullptr;
}

std::unique_ptr<Node> SoldierFormation::createHeroModel(const std::string& hero) {
    auto model = std::make_unique<Node>();
    model->setName("hero_" + hero);
    // Shown until the hero's sheet has been loaded and the standing animation takes over.
    auto& figure = model->make<Sprite>("default_hero.png");
    figure.setPosition({0, figure.size().height / 2});
    holdSheet(figure, hero, [&figure, hero] {
        figure.setPosition(figure.position() - Vec2{0, 20});
        playFigure(figure, hero, "stand", "front");
    });
    return model;
}

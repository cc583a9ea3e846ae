/*
 * Draws a hero as a leader figure with soldiers around him, and a placeholder while the leader's
 * picture is loading. The setters store their value and call `refresh`, which does nothing while
 * the node is hidden; what was set meanwhile is drawn once `showHero` reveals it. Bar and badge
 * are created when first needed and only updated afterwards.
 */
#include "game/formation/views/DragHero.h"

#include "base/Text.h"
#include "engine/widgets/Bar.h"
#include "game/formation/views/StandingFigure.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

namespace {

using enum DragHeroOptions::State;

constexpr Size boxSize{90, 90};
constexpr Vec2 aloneAt{45, 20}, squadAt{45, 40}, badgeAt{100, 20};

/// The front row, and the step from each row to the one behind it.
struct Rows {
    const char* facing;
    Vec2 front, step;
};
constexpr Rows facingBack{"back", {36, 25}, {-35, -18}}, facingFront{"front", {-35, -8}, {35, 18}};

const Rows& rowsOf(const DragHeroOptions& options) {
    return options.direction == DragHeroOptions::BACK ? facingBack : facingFront;
}

constexpr int overTheFigures = 1000;
constexpr float placeholderScale = 0.55f;

/// Seen from the middle of a hero's picture.
constexpr Rect heroBody{-25, -25, 50, 100};

/// At the usual height, or just over the head of a figure that is shorter.
float hpHeightOf(const std::string& hero, const Sprite& figure) {
    constexpr float gap = 8;
    const float usual = hero == "H1" ? 130 : 100;
    const Picture& picture = figure.picture();
    if (!picture) return usual;
    // The top of the visible part is measured from the picture's middle and then scaled. With a
    // top of 140 in a picture 160 high at scale 0.5, the bar sits at (140 - 80) * 0.5 + 8 = 38
    // instead of the usual 100.
    return std::min(usual, (picture.shown().top() - picture.size.height / 2) * figure.scale().y + gap);
}

/// Of two figures the lower one is drawn later.
void stand(Node& figure, Vec2 place) {
    figure.setPosition(place);
    // A smaller y gives a higher order: y 65 becomes 25 and y 29 becomes 61.
    figure.setOrder(int(boxSize.height - place.y));
}

}  // namespace

DragHero::DragHero(HeroRecord hero, DragHeroOptions options) : hero_(std::move(hero)), options_(options) {
    setSize(boxSize);
    setAnchor(anchor::centre);
    const auto makeFigure = [this] {
        return &make<StandingFigure>(rowsOf(options_).facing,
                                     options_.color == DragHeroOptions::BLUE ? "blue" : "red");
    };
    leader_ = makeFigure();
    for (StandingFigure*& soldier : soldiers_) soldier = makeFigure();
    placeholder_ = &add(std::make_unique<Sprite>("default_hero.png"), overTheFigures);
    placeholder_->setName("placeholder");
    placeholder_->setScale(placeholderScale);
    // Until the picture is there, the bar can only hang at the usual height, so it is placed again
    // once the figure can be measured.
    leader_->arrived.connect(scope(), [this] {
        placeholder_->setVisible(false);
        if (hp_) showHp();
    });
    showHero(options.bShow);
}

void DragHero::setData(HeroRecord hero) {
    hero_ = std::move(hero);
    refresh();
}

void DragHero::setState(DragHeroOptions::State state) {
    options_.state = state;
    refresh();
}

void DragHero::showHero(bool shown) {
    // Visibility must change first, since `refresh` returns early on a hidden node.
    setVisible(shown);
    refresh();
}

Rect DragHero::body() const {
    // The leader's position counts from the node's corner, so the middle is subtracted to count
    // from the anchor. In row 0, seen from the back, he stands at {81, 65}, which is {36, 20} from
    // the middle of the box.
    const Vec2 at = leader_->position() - size().at(anchor::centre);
    return {at.x + heroBody.x, at.y + heroBody.y, heroBody.width, heroBody.height};
}

Vec2 DragHero::standOf(int row) const {
    const Rows& rows = rowsOf(options_);
    // Seen from the back, row 0 lies at {81, 65}, row 1 at {46, 47} and row 2 at {11, 29}.
    return squadAt + rows.front + rows.step * float(row);
}

void DragHero::refresh() {
    if (!isVisible()) return;
    const bool isPlaced = options_.state == FIX_PLACED;
    const std::string soldier = hero_.soldier_id.value_or("");
    const int ownRow = formation::isRow(hero_.hero_pos) ? hero_.hero_pos : 0;

    leader_->show(hero_.id.empty() ? soldier : hero_.id);
    stand(*leader_, isPlaced ? standOf(ownRow) : aloneAt);
    int row = 0;
    for (StandingFigure* figure : soldiers_) {
        // The soldiers take the rows that the leader leaves free. With the leader in row 1, the
        // first soldier stands in row 0 and the second skips to row 2.
        if (row == ownRow) ++row;
        figure->show(isPlaced ? soldier : "");
        stand(*figure, standOf(row++));
    }
    placeholder_->setVisible(leader_->isLoading());
    placeholder_->setPosition(size().at({0.5f, isPlaced ? 0.8f : 0.5f}));
    if (options_.bShowHp) showHp();
    if (options_.bShowSoldierNum) showBadge();
}

void DragHero::showHp() {
    if (!hp_) {
        hpGround_ = &add(std::make_unique<Sprite>("progressBackgroud2.png"), overTheFigures);
        hp_ = &hpGround_->make<Bar>(options_.color == DragHeroOptions::BLUE ? "greenProgress2.png"
                                                                            : "redProgress4.png");
        hp_->setName("hp");
        hp_->align(anchor::centre, hpGround_->size().at(anchor::centre));
    }
    // The bar is a child of its ground, so hiding or moving the ground takes it along.
    hpGround_->setVisible(options_.state == FIX_PLACED);
    hpGround_->setPosition(leader_->position() + Vec2{0, hpHeightOf(hero_.id, *leader_)});
    hp_->setShare(float(hero_.rate_hp));
}

void DragHero::showBadge() {
    if (!badge_) {
        badge_ = &add(std::make_unique<Node>(), overTheFigures);
        badge_->setPosition(badgeAt);
        badge_->make<Sprite>("circle_40x40.png").setScale(0.75f);
        count_ = &badge_->add(createLabel({.size = QVFont::qv_18,
                                           .color = QVColor::ricewhite,
                                           .outline = Color{0, 0, 0},
                                           .align = Align::Centre}));
        count_->setName("soldierNum");
    }
    badge_->setVisible(options_.state == FIX_PLACED && hero_.soldier_num < formation::SOLDIER_MAX_NUM);
    count_->setText(Finished{text::of(hero_.soldier_num)});
}

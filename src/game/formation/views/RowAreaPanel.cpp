/*
 * Puts a box on each of the layout's stands and shows the same hero in all of them, each time with
 * another row. A tap and a call of setRowBoxSelect() mark a box in the same way, but only the tap
 * sends `selected`.
 */
#include "game/formation/views/RowAreaPanel.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/formation/views/DragHero.h"
#include "game/formation/views/FormationPos.h"

/// A place on which a squad stands with its hero in one given row.
class RowBox : public FormationPos {
public:
    // FormationPos gets the row counted from 1, while row_ stays counted from 0.
    explicit RowBox(int row) : FormationPos(row + 1, FormationSide::eWe, {150, 95}), row_(row) {
        highlight_ = &add(std::make_unique<Sprite>("formation_select.png"), -1);
        highlight_->setPosition(size().at(anchor::centre) + Vec2{8, 8});
        isSelect(false);
    }

    void isSelect(bool on) {
        highlight_->setVisible(on);
        isFixed(on);
    }

    // Takes a copy, so each box can write its own row into hero_pos. The figure is made at the
    // first call and only gets new data later.
    void showHero(HeroRecord hero) {
        hero.hero_pos = row_;
        if (figure_) return figure_->setData(std::move(hero));
        figure_ = &make<DragHero>(std::move(hero));
        figure_->setPosition(size().at(anchor::centre));
    }

private:
    int row_;
    Node* highlight_;
    DragHero* figure_ = nullptr;
};

RowAreaPanel::RowAreaPanel() {
    const Layout& page = add(Layout::load("formationRows.layout"));
    setSize(page.size());
    for (int row = 0; row < formation::rows; ++row) {
        RowBox& box = page.part(text::of("stand", row)).make<RowBox>(row);
        box.setName(text::of("row", row));
        box.clicked.connect(scope(), [this, row] {
            // The mark moves first, so a listener that asks getSelectedRow() gets the new row.
            setRowBoxSelect(row);
            selected(row);
        });
        boxes_[row] = &box;
    }
}

void RowAreaPanel::showHero(const HeroRecord& hero) {
    for (RowBox* box : boxes_) box->showHero(hero);
}

void RowAreaPanel::setRowBoxSelect(int row) {
    // A row out of range changes nothing, and the earlier mark stays.
    if (!formation::isRow(row)) return;
    row_ = row;
    for (RowBox* box : boxes_) box->isSelect(box == boxes_[row]);
}

#pragma once

#include "engine/nodes/Node.h"
#include "game/formation/FormationEnums.h"
#include "game/hero/HeroRecords.h"

#include <array>

class Bar;
class Label;
class StandingFigure;

struct DragHeroOptions {
    enum State {
        UN_PLACED,   ///< the hero alone
        FIX_PLACED,  ///< his squad in its three rows
    };
    enum Direction { BACK, FRONT };  ///< the own side shows its back
    enum Flag { BLUE, RED };

    State state = FIX_PLACED;
    Direction direction = BACK;
    Flag color = BLUE;
    bool bShow = true;
    bool bShowHp = false;
    bool bShowSoldierNum = false;  ///< on a badge, while the squad is short of soldiers
};

/// A hero on a formation screen, drawn as in battle. Its anchor is the middle of the place on which it
/// stands. It loads no sheet while it is hidden.
class DragHero : public Node {
public:
    /// A record without an id is a squad of soldiers alone.
    explicit DragHero(HeroRecord hero, DragHeroOptions options = {});

    const HeroRecord& getData() const { return hero_; }
    const std::string& getId() const { return hero_.id; }
    void setData(HeroRecord hero);
    void setState(DragHeroOptions::State state);
    DragHeroOptions::State getState() const { return options_.state; }
    void showHero(bool shown);
    /// The hero himself, from feet to head, seen from the anchor.
    Rect body() const;

private:
    void refresh();
    void showHp();
    void showBadge();
    Vec2 standOf(int row) const;

    HeroRecord hero_;
    DragHeroOptions options_;
    StandingFigure* leader_;
    std::array<StandingFigure*, formation::rows - 1> soldiers_;
    Node *placeholder_, *hpGround_ = nullptr, *badge_ = nullptr;
    Bar* hp_ = nullptr;
    Label* count_ = nullptr;
};

#pragma once

#include <memory>
#include <optional>
#include <string>

class FormationDraft;

// --- Screens, for `openViewEx`
/// The five presets.
struct FormationNor {};
/// The heroes who defend the city wall.
struct FormationDefence {};
/// Rows and soldiers of the heroes who are placed in an editor's draft.
struct HeroInBattleInfo {
    std::shared_ptr<FormationDraft> draft;
    std::optional<std::string> idu;  ///< the hero to show first
};

// --- Events
/// A preset was saved, or was sent with a battle.
struct EVENT_PERSET_FMT_CHANGE {
    int form = 0;
};
/// The player has made the move that the guide's step 1 or 2 showed.
struct FormationMoveEnd_1 {};
struct FormationMoveEnd_2 {};

// --- The tutorial
/// Has the pre-battle or the compare screen show one move and refuse all others. Answers `bGuide`, or
/// false if the hero to be brought from the list is placed already.
struct doGuide {
    enum Step { None, PlaceToPlace, ListToPlace };

    bool bGuide = false;  ///< false ends the guide
    Step guide_step = None;
    std::optional<int> org_pos;
    std::optional<std::string> org_hero_id;
    std::optional<int> tag_pos;
    float circle_dia = 120;  ///< of the two holes in the mask
    using Answer = bool;
};
/// Whether the hero stands on the field of that screen.
struct IsHeroPlaced {
    std::string hero;
    using Answer = bool;
};
/// Makes the frame of the enemy's thumbnail blink, or stops that.
struct showFmtThumbLight {
    bool flag = true;
};
/// For the funnel statistics: a hero was dropped on a place.
struct MoveHeroInFormation {
    std::string heroId;
};

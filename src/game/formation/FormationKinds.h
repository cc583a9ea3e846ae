#pragma once

#include "core/LorwickConfig.h"
#include "game/formation/FormationEnums.h"

#include <optional>
#include <string>
#include <vector>

/// The buttons beside the grid.
enum class MENU_TAG { eAdjust = 1, ePreservation = 2, eDekaron = 3 };

/// All that tells one kind of formation screen from another. A screen may change its copy of the row before
/// it hands it to the editor base.
struct FormationKind {
    FORMATION_TYPE type = FORMATION_TYPE::eNormal;
    FMT_FUNC_TYPE function = FMT_FUNC_TYPE::PRESET;
    FMT_SCENE_TYPE scene = FMT_SCENE_TYPE::NOR;
    FORMATION_PROXY_TYPE proxy = FORMATION_PROXY_TYPE::PRESET;
    int form = formation::defaultPreset;  ///< the number in the store with which the screen opens
    std::optional<int> sentForm;          ///< the number in requests, where it is another
    std::optional<int> s_hp;              ///< goes with every save

    // --- The screen
    FormationSide side = FormationSide::eWe;
    std::vector<std::string> rules;  ///< text keys
    std::vector<MENU_TAG> buttons;
    std::string background = "formation_bg.png";
    /// Has the parts "background", "btnReturn" and "area", and with a hero list those of the usual layout.
    std::string layout = "formationEditor.layout";
    bool hasHeroList = true;  ///< and the rule line; without them heroes can only change places
    bool hasLimitTip = true;  ///< the line over the list that tells how the limit grows
    bool showsHp = false;     ///< over the figures
    bool asksToSave = true;   ///< before it closes with a change
    bool takesGuide = false;  ///< answers `doGuide`

    bool isPrewarFormation() const { return function == FMT_FUNC_TYPE::PREWAR && !isArenaFormation(); }
    bool isArenaFormation() const { return scene == FMT_SCENE_TYPE::ARENA; }
    bool isExpeditionFormation() const { return scene == FMT_SCENE_TYPE::ANCIENT_EP_S; }
};

const FormationKind& formationKind(FORMATION_TYPE type);

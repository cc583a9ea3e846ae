/*
 * Holds a constant table of settings for the formation screens and looks up a row by its type. A
 * row decides which store and form number a screen works on, which copy of the heroes it edits,
 * how its squads are filled and what it shows. Kinds with the same proxy and form, such as the
 * arena's two, share one stored formation.
 */
#include "game/formation/FormationKinds.h"

#include <algorithm>

namespace {

using enum FORMATION_TYPE;
using enum MENU_TAG;
using Function = FMT_FUNC_TYPE;
using Scene = FMT_SCENE_TYPE;
using Proxy = FORMATION_PROXY_TYPE;

constexpr int defenceForm = 100, arenaForm = 200;
// The store keeps the expedition's formation under 14, but requests name it 400, because
// `sentForm` takes the place of `form` there.
constexpr int expeditionForm = 14, sentExpeditionForm = 400;

// Both rule lists have to stand above `kinds`, which copies them: within one source file such
// objects are initialised in the order of their definitions.
const std::vector<std::string> presetRules = {"wall_tips2", "wall_tips3",  "wall_tips5", "wall_tips6",
                                              "wall_tips7", "wall_tips10", "wall_tips13"};
const std::vector<std::string> prewarRules = {"Rampart_12", "Rampart_13", "wall_tips14", "wall_tips5",
                                              "wall_tips15"};

// Members that a row leaves out keep the defaults of `FormationKind`. Those it names must follow
// the order of their declaration.
const FormationKind kinds[] = {
    {.type = eNormal, .rules = presetRules, .buttons = {eAdjust, ePreservation}},
    {.type = ePreWar,
     .function = Function::PREWAR,
     .rules = prewarRules,
     .buttons = {eAdjust, eDekaron},
     .asksToSave = false,
     .takesGuide = true},
    {.type = eCompare,
     .layout = "formationCompare.layout",
     .hasHeroList = false,
     .showsHp = true,
     .asksToSave = false,
     .takesGuide = true},
    {.type = eArena,
     .scene = Scene::ARENA,
     .proxy = Proxy::ARENA,
     .form = arenaForm,
     .rules = {"wall_tips2", "wall_tips3", "wall_tips5", "wall_tips7", "wall_tips16", "wall_tips17",
               "wall_tips18", "wall_tips19", "wall_tips13"},
     .buttons = {eAdjust, ePreservation}},
    {.type = eArenaPreWar,
     .function = Function::PREWAR,
     .scene = Scene::ARENA,
     .proxy = Proxy::ARENA,
     .form = arenaForm,
     .rules = {"wall_tips2", "wall_tips3", "wall_tips14", "wall_tips5", "wall_tips6", "wall_tips20"},
     .buttons = {eAdjust, eDekaron}},
    {.type = eDungeonDnf,
     .rules = presetRules,
     .buttons = {eAdjust, ePreservation},
     .background = "formation_bg_dnf.png"},
    {.type = eDungeonDnfPre,
     .function = Function::PREWAR,
     .rules = prewarRules,
     .buttons = {eAdjust, eDekaron},
     .background = "formation_bg_dnf.png",
     .asksToSave = false},
    {.type = eDefence,
     .function = Function::DEFEND,
     .scene = Scene::CITY_WALL,
     .proxy = Proxy::DEFENCE,
     .form = defenceForm,
     .side = FormationSide::eEnemy,
     .rules = {"Rampart_11", "Rampart_12", "Rampart_13", "Rampart_14", "Rampart_15", "Rampart_16",
               "Rampart_17"},
     .buttons = {ePreservation},
     .hasLimitTip = false},
    {.type = eAncientEpPre,
     .scene = Scene::ANCIENT_EP_S,
     .proxy = Proxy::ANCIENT_EP,
     .form = expeditionForm,
     .sentForm = sentExpeditionForm,
     .rules = {"Expedition_rule_tips", "BattleDescription_Hero"},
     .buttons = {eAdjust, eDekaron},
     .asksToSave = false},
    {.type = eWorldBoss, .proxy = Proxy::WORLDBOSS, .s_hp = 1, .buttons = {eAdjust, ePreservation}},
};

}  // namespace

const FormationKind& formationKind(FORMATION_TYPE type) {
    const auto found = std::ranges::find(kinds, type, &FormationKind::type);
    // A type without a row gets the first one, so `eNormal` has to stay on top. The reference
    // points into the table itself; a caller who wants changes makes a copy.
    return found != std::end(kinds) ? *found : kinds[0];
}

/*
 * Builds lists of names for the scenes and hands names to the engine's picture store, which does
 * the loading and freeing. The list methods load nothing themselves; their result has the form
 * that loadResource takes. That method adds the common sheets to its batches until one batch has
 * finished, and from then on the store keeps them. Single sheets take a separate path:
 * loadPlistAsync records a name in loadedPlist_, and releaseSourceByName frees only what is
 * recorded there.
 */
#include "ui/scenes/AssetManager.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/drawing/Pictures.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/widgets/QVBeautifulLabel.h"

#include <algorithm>
#include <cctype>
#include <string_view>

namespace {

using Names = AssetManager::Names;

constexpr const char* commonSheets[] = {"common", "frame", "button", "scale9", "progressbar"};

/// Every file below a folder whose path holds this.
template <class Wanted>
void addFiles(Names& names, std::string_view folder, Wanted wanted) {
    // Goes through the whole listing on each call and appends matches in its order. The names
    // therefore keep their full path and extension, unlike many of the names written out in the
    // lists below.
    for (const std::string& path : engine().resources().list("")) {
        const std::size_t slash = path.rfind('/');
        // The folder may stand anywhere in the directory part, but the file name does not count:
        // "camelot" matches "a/camelot/x.plist" and not "a/camelot.plist". A path without a slash
        // is skipped.
        if (slash == path.npos || path.substr(0, slash + 1).find(folder) == path.npos) continue;
        if (wanted(std::string_view(path).substr(slash + 1))) names.push_back(path);
    }
}

// The returned test holds only a view of the ending, so the text must outlive it, as a literal
// does.
auto endsWith(std::string_view ending) {
    return [ending](std::string_view name) { return name.ends_with(ending); };
}

/// "NPC_model_12.plist"
bool isNpcModel(std::string_view name) {
    constexpr std::string_view start = "NPC_model_";
    if (!name.starts_with(start) || !name.ends_with(".plist")) return false;
    // The 6 is the length of ".plist". "NPC_model_12.plist" has 18 characters, and 18 - 10 - 6
    // leaves the two of "12". The start and the ending cannot overlap, so the length does not go
    // below zero.
    const std::string_view number = name.substr(start.size(), name.size() - start.size() - 6);
    // The check for an empty number is needed because all_of is true for an empty range, which
    // would let "NPC_model_.plist" through. The letter is unsigned because isdigit must not get a
    // negative value.
    return !number.empty() && std::all_of(number.begin(), number.end(),
                                          [](unsigned char letter) { return std::isdigit(letter); });
}

}  // namespace

Names AssetManager::getCityResource() const {
    Names names = {
        "city/animation/building/B3HarvestAni", "city/animation/building/B4HarvestAni",
        "city/animation/building/B5HarvestAni", "city/animation/building/B6HarvestAni",
        "city/animation/building/BuildingIdel", "city/animation/building/DiamondProcess",
        "building/building_lvnumber",           "building/building_unlock_in_num",
        "building/building_unlocknum",          "building/Normal/building",
    };
    // Adds 45 tiles, from "10000_0_0.jpg" to "10000_4_8.jpg".
    for (int row = 0; row < 5; ++row)
        for (int column = 0; column < 9; ++column)
            names.push_back(text::of("10000_", row, "_", column, ".jpg"));  // the ground
    names.insert(names.end(), {"mainUI/task_fashion_light2", "mainUI/mainUI"});
    return names;
}

Names AssetManager::getResWorldResource() const {
    Names names = {
        "world/TiledMap/castle.png",     "world/TiledMap/grass_soil.png",
        "world/TiledMap/mountain.png",   "world/TiledMap/Resources.png",
        "world/TiledMap/water_snow.png", "world/mapUI/map_ui.plist",
        "world/mapUI/worldFlag.plist",   "world/mapUI/arrowhead_ui.plist",
        "world/mapUI/MarchLine.plist",   "world/effectAni/world_shield_normal.plist",
        "world/mapUI/kingdom_ui.plist",  "world/TiledMap/thing.png",
        "world/TiledMap/wood.png",
    };
    // Gives BS01 to BS09. The zero is part of the text, so a monster 10 would become "BS010".
    for (int monster = 1; monster <= 9; ++monster)
        names.push_back(text::of("world/creeps/BS0", monster, ".plist"));
    return names;
}

Names AssetManager::getLoginStoryResource() const {
    Names names;
    addFiles(names, "city/animation/building/", endsWith(".plist"));
    names.insert(names.end(), {"building/building_lvnumber",
                               "building/Normal/building",
                               "Fire_hit.plist",
                               "Ice_hit.plist",
                               "WallFire.plist",
                               "MC20.plist",
                               "WallFire.plist",
                               "Catapult.plist",
                               "MH6.plist",
                               "MH17.plist",
                               "MH27.plist",
                               "MH5.plist",
                               "MH11.plist",
                               "MH28.plist",
                               "blue_MS4.plist",
                               "blue_MS1.plist",
                               "blue_MS2.plist",
                               "blue_MS3.plist",
                               "blue_MS4.plist",
                               "blue_MS5.plist"});
    return names;
}

Names AssetManager::getCamelotRes() const {
    Names names = {
        "camelot/effect/bowen_1",          "camelot/effect/bowen_2", "camelot/effect/chuansongzhen_1",
        "camelot/effect/chuansongzhen_2",  "camelot/effect/langhua", "camelot/effect/shui_1",
        "camelot/effect/camelot_dst_flag",
    };
    // The models are found by their file names, so another numbered one in such a folder is loaded
    // without a change here.
    addFiles(names, "camelot", isNpcModel);
    names.push_back("mainUI/mainUI");
    return names;
}

Names AssetManager::getEscortTreasureRes() const {
    Names names = {"escortTreasure/animation/EscortTreasure_Car"};
    for (int box = 1; box <= 5; ++box)
        names.push_back(text::of("escortTreasure/animation/EscortTreasure_Box_", box));
    for (int part = 1; part <= 3; ++part)
        names.push_back(text::of("escortTreasure/map/EscortTreasureMapPart", part));
    return names;
}

Names AssetManager::getBattleResource(const Names& heroes, const Names& soldiers) const {
    Names names = {
        "battle/buff",           "teamEffect",
        "battle/battleUI",       "battle/spurt_blood",
        "battle/DropGold",       "battle/SkillEffectBoom",
        "battle/general_effect", "battle/general/gasGathering",
        "battle/lv1_effect",
    };
    // A hero needs two sheets, the figure and its effects. Ids are not checked for repeats: one
    // that is given twice is listed twice.
    for (const std::string& hero : heroes) {
        log::info("load hero id = ", hero);
        names.insert(names.end(), {"newHero/" + hero, "newEffect/" + hero + "_effect"});
    }
    for (const std::string& soldier : soldiers) {
        log::info("load soldier id = ", soldier);
        // An id that starts with "MC" has a single sheet without a colour. Any other adds both
        // sides: "MS4" gives "newSoldier/red_MS4" and "newSoldier/blue_MS4".
        if (soldier.starts_with("MC"))
            names.push_back("newSoldier/" + soldier);
        else
            names.insert(names.end(), {"newSoldier/red_" + soldier, "newSoldier/blue_" + soldier});
    }
    for (const char* hit :
         {"Blood", "Dark", "Holy", "Fire", "Ice", "Physics", "Posion", "Soil", "Thunder", "General"})
        names.push_back(text::of("battle/general/", hit, "_hit"));
    return names;
}

std::string AssetManager::getAniResName(const std::string& id, std::string_view soldierColor) const {
    // If nobody answers, the id itself serves as the model and gets no colour, since wearsColour
    // is false by default. A model "MS4" that wears the colour becomes "red_MS4" with the default
    // argument. The result has no folder.
    const auto figure = ask(FigureOf{id}).value_or(FigureOf::Answer{.model = id});
    return figure.wearsColour ? text::of(soldierColor, '_', figure.model) : figure.model;
}

void AssetManager::loadResource(const Scope& owner, Names names,
                                std::function<void(int done, int all)> report) {
    // The flag changes only when a batch is complete, so a second batch that starts before then
    // asks for the common sheets too.
    if (!hasCommonSheets_) names.insert(names.end(), std::begin(commonSheets), std::end(commonSheets));
    engine().pictures().load(owner, std::move(names), [this, report = std::move(report)](int done, int all) {
        // The comparison stands first so that progress in between leaves the flag alone. The
        // exchange returns the old value, so the sheets are marked as kept once, however many
        // batches finish later.
        if (done == all && !std::exchange(hasCommonSheets_, true))
            for (const char* sheet : commonSheets) engine().pictures().keep(sheet);
        // Comes after the marking, so that a caller who frees unused pictures on the last report
        // does not lose the common sheets. The report is called unchecked and must hold a
        // function.
        report(done, all);
    });
}

// The engine's sweep comes last, so that pictures which the two steps before it let go can already
// count as unused.
void AssetManager::releaseSource() {
    if (gAnimation) gAnimation->removeHumanAnimation();
    if (gTitlePictures) gTitlePictures->freeUnused();
    engine().pictures().freeUnused();
}

void AssetManager::loadPlistAsync(const Scope& owner, const std::string& sheet, std::function<void()> ready) {
    // Recorded before the load ends, so the sheet can be released while it is still on its way.
    // The set does not count requests: after two loads of one sheet, the first release frees it
    // for both.
    loadedPlist_.insert(sheet);
    engine().pictures().load(owner, {sheet}, [ready = std::move(ready)](int, int) { ready(); });
}

void AssetManager::releaseSourceByName(const std::string& sheet) {
    // Erasing returns 0 for a name that was not recorded, so a second release of the same sheet
    // ends here.
    if (!loadedPlist_.erase(sheet)) return;
    engine().pictures().freeSheet(sheet);
    log::info("AssetManager -releaseSourceByName==", sheet);
}

/*
 * Turns the JSON of a battle into the typed record that the rules fight with, and lists the sheets
 * that must be loaded before its scene opens. Reading fills in defaults, has the record checked
 * against the config tables and finds out which camp is the player's own.
 */
#include "game/stage/BattlePreparation.h"

#include "base/Log.h"
#include "battle/RecordReader.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/BattleMapTable.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/AssetManager.h"

#include <set>

std::optional<BattleData> readBattleData(const Data& json) {
    constexpr int usualSeed = 10;
    // The defaults go into a clone, so the caller's record stays as it came.
    Data whole = json.isMap() ? json.clone() : Data::map();
    if (!whole["seed"]) whole.set("seed", usualSeed);
    if (!whole["lord"]) whole.set("lord", Data::map({{"1", Data::map()}, {"2", Data::map()}}));
    auto [record, error] = battle::readBattleRecord(whole, *gConfig->tables());
    if (!error.empty()) {
        log::error("a battle is refused: ", error);
        showMsg(_T("battle_badRecord"));
        return {};
    }
    // A replay may show the player as the one who was attacked.
    const auto second = whole["lord"]["2"]["uid"].asText();
    // `second` is tested first, since an absent uid would otherwise equal an unanswered `LordUid`
    // and put the player into camp 2.
    record.self_pos = second && second == ask(LordUid{}) ? 2 : 1;
    return BattleData{std::move(record), BattleResult::read(whole)};
}

std::vector<std::string> resourcesOf(const battle::BattleRecord& record, const std::string& mapId) {
    // Several teams may share a model, and sets name each one once.
    std::set<std::string> heroes, soldiers, portraits;
    for (const auto& camp : record.campList) {
        for (const battle::TeamRecord& team : camp) {
            if (!team.heroid.empty()) portraits.insert("avatar_" + team.heroid + ".png");
            if (const auto model = gConfig->getImgById(team.heroid)) heroes.insert(*model);
            if (const auto model = gConfig->getImgById(team.soldier.id)) soldiers.insert(*model);
        }
    }
    auto sheets =
        gAsset->getBattleResource({heroes.begin(), heroes.end()}, {soldiers.begin(), soldiers.end()});
    for (const std::string& sheet : sheetsOfMap(mapId)) sheets.push_back(sheet);
    sheets.insert(sheets.end(), portraits.begin(), portraits.end());
    return sheets;
}

/*
 * Loads hint rows as tables and checks what the typed accessors of guide_weak give back. One test
 * reads the shipped configuration and expects no logged error, the other puts a single fault into
 * a row and expects that row to go while its neighbour stays.
 */
#include "game/guide/hints/HintTable.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "game/hero/views/TestHeroViews.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(HintTable, TheShippedRowsAreTypedByTheirTriggers) {
    LoggedErrors errors;
    const Tables tables({"assets/config"});
    EXPECT_EQ(guide_weak::getLimitLordLv().lowest, 11);
    EXPECT_EQ(guide_weak::getLimitLordLv().highest, 35);
    EXPECT_THAT(guide_weak::getConfigById("MG16").scenes,
                ElementsAre(SceneId::CityScene, SceneId::MiniCamelotScene));
    EXPECT_TRUE(guide_weak::getConfigById("MG1").isForScene(SceneId::BattleScene));
    EXPECT_EQ(guide_weak::getConfigById("MG2").tab_index, 3);
    EXPECT_EQ(guide_weak::getConfigById("MG10").tab_index, std::nullopt);
    EXPECT_THAT(errors.take(), testing::IsEmpty());
}

TEST(HintTable, ABadRowIsLeftOutAndTheLogNamesItsField) {
    // Each pair replaces one field of a row that is otherwise good. For depend_id there are two
    // faults: MG99 isn't in the table, and MG1 is the row itself.
    const std::pair<const char*, const char*> faults[] = {
        {"triggerEvent", R"(["Sunrise"])"}, {"triggerParam", R"(["1,city"])"},
        {"action", R"("dance")"},           {"actionParam", "[]"},
        {"checkMethod", R"("checkLuck")"},  {"depend_id", R"("MG99")"},
        {"depend_id", R"("MG1")"},          {"specialKey", R"("Soon")"}};
    for (const auto& [field, value] : faults) {
        Data row =
            readJson(R"({"action": "clickRect", "actionParam": ["btn_hero"], "triggerEvent": ["EnterScene"],
                                "open_lv": 1, "close_lv": 9})")
                .data;
        // Cloned before the fault is set, so MG2 keeps the good values and shows that only the bad
        // row is dropped.
        const Data good = row.clone();
        row.set(field, readJson(value).data);
        LoggedErrors errors;
        const OtherTable table("guide_weak", writeJson(Data::map({{"MG1", row}, {"MG2", good}})));
        EXPECT_THAT(guide_weak::getData(), ElementsAre(testing::Field(&HintRow::id, "MG2"))) << field;
        EXPECT_THAT(errors.take(), testing::Contains(testing::HasSubstr(text::of("row MG1, ", field))));
    }
}

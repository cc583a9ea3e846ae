/*
 * These tests check the game's tables through their look-up functions, mostly without a running
 * game. The first follows the ids in the hero, skill, item and recipe rows to the texts, items and
 * pictures they name, so a row with a broken reference is reported by its id. The others test the
 * edges of the look-ups: first and last levels, values just outside a table, and rows laid over
 * the real ones with overlay. The last loads a small table of its own from a temporary folder.
 */
#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"
#include "core/TestCore.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/drawing/Pictures.h"
#include "game/army/SoldierTable.h"
#include "game/hero/GrowthTables.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "game/lord/LordMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

// The scope is declared after the core and so is destroyed before it, which lets the answers tied
// to it end while the core still exists.
struct HeroTablesTest : testing::Test {
    TestCore core;
    Scope scope;
};

}  // namespace

TEST_F(HeroTablesTest, EverythingThatTheyNameExists) {
    // A key without a text comes back as itself, so a text that differs from its key is proof of
    // an entry.
    const auto hasText = [](const std::string& key) { EXPECT_NE(_T(key).text, key); };
    const auto hasItem = [](const std::string& id) { EXPECT_TRUE(items.find(id)) << id; };
    // An assertion, since with an empty list the loop below would pass without checking anything.
    ASSERT_EQ(hero::getAllHeroId().size(), 31u);
    for (const std::string& id : hero::getAllHeroId()) {
        SCOPED_TRACE(id);
        hasText("hero_hDescribe_" + id);
        hasItem(heroes[id].soulstone);
        // Stones must lead back to their hero; two heroes who shared a soul stone would fail here.
        EXPECT_EQ(hero::getHeroIDBySoulId(heroes[id].soulstone), id);
        EXPECT_EQ(hero_unlock::bolUnlock(id), true);
        // Five stars at quality 4 is the highest step of the growth table, the end where a missing
        // row would show.
        EXPECT_TRUE(hero::getGrowUpByHeroId(id, 5, 4));
        // The soldiers that a hero is offered must be of a type that his own row allows.
        for (const std::string& soldier : hero::getSoldierTypesById(id).ids)
            EXPECT_THAT(heroes[id].soldier_type,
                        testing::Contains(int(soldier::getConfigById_Lv(soldier).type)));

        EXPECT_EQ(hero::getSkillById(id).size(), 4u);
        for (const auto& [slot, own] : hero::getSkillById(id)) {
            // An assertion, so that a skill with too few levels ends the test here, naming the
            // skill.
            ASSERT_GE(skill::getSkillMaxLv(own), 3) << own;
            hasText("name_" + own);
            hasText("desc_" + own);
            if (slot == 4) hasText("Effect_" + own);
            EXPECT_TRUE(engine().pictures().has(own + "_80_80.png")) << own;
        }
        EXPECT_EQ(hero::getGroupSkillById(id).size(), 20u);
        for (const auto& [slot, legion] : hero::getGroupSkillById(id)) {
            EXPECT_TRUE(skill::getLegionEffect(legion)) << legion;
            hasText("new_legion_desc_" + legion);
        }
        for (int rank = 1; rank <= hero_military::getHeroMilitaryMaxLv(); ++rank) {
            const auto& slots = hero_military::getConfigById_LV(id, rank).pos;
            // A set drops duplicates, so fewer than five entries mean that two slots of this rank
            // ask for the same item.
            EXPECT_EQ(std::set(slots.begin(), slots.end()).size(), 5u) << "an item twice at rank " << rank;
            for (const std::string& item : slots) EXPECT_EQ(items[item].type, ITEM_TYPE::MR) << item;
        }
    }
    // The level needed to wear an item stands both in the item table and in the recipe table, and
    // the two must agree.
    for (const ItemRow* item : item::getConfigByType(ITEM_TYPE::MR)) {
        EXPECT_EQ(hero_mr::getConfigById(item->id).need_lv, item->need_herolv) << item->id;
        for (const auto& [part, count] : hero_mr::getConfigById(item->id).need_item) hasItem(part);
    }
    for (const auto& [key, row] : skills) {
        if (row.buffid_lv.empty()) continue;
        EXPECT_TRUE(skillBuffs.find(row.buffid_lv)) << key;
        hasText("hero_sk_" + skill::getSkillBuffId(row));
    }
    for (const auto& [key, row] : heroAdvances) hasItem(row.train_consume.at(0).first);
}

// The row has types but no list of soldiers, so the list is built type by type, from the highest
// tier down: S16 to S1 for type 1, S18 to S3 for type 3. Type 9 adds no soldiers but stays among
// the types. The first entry also becomes the soldier of an NPC.
TEST_F(HeroTablesTest, AHeroWithoutOwnListLeadsAllTiersOfHisTypes) {
    heroes.overlay("CH1", {.job = 3, .soldier_type = {1, 9, 3}});
    EXPECT_THAT(hero::getSoldierTypesById("CH1").ids,
                ElementsAre("S16", "S11", "S6", "S1", "S18", "S13", "S8", "S3"));
    EXPECT_THAT(hero::getSoldierTypesById("CH1").types, ElementsAre(1, 9, 3));
    EXPECT_THAT(hero::getNpcCfgById("CH1"), testing::FieldsAre("CH1", 0, "S16"));
    EXPECT_THAT(hero::getNpcCfgById("H1"), testing::FieldsAre("H1", 1, "S19"));
}

// Experience that would go beyond the cap is cut to one point below the next level. Level 2 starts
// at 60, so 60 points under cap 1 become level 1 with 59; likewise 33080 under cap 19 becomes
// 33079.
TEST_F(HeroTablesTest, ExperienceStopsBelowTheLevelAfterTheCap) {
    const struct {
        // Wide enough for the case of 9,000,000,000, which doesn't fit into 32 bits.
        std::int64_t exp;
        int cap;
        HeroLevel reached;
    } cases[] = {{100, 30, {2, 100}},
                 {140, 30, {3, 140}},
                 {60, 1, {1, 59}},
                 {33080, 19, {19, 33079}},
                 {9'000'000'000, 90, {90, 1706017079}},
                 {0, 95, {90, 1706017080}}};
    for (const auto& [exp, cap, reached] : cases)
        EXPECT_EQ(hero_exp::getNowLvByExp(exp, cap), reached) << exp;
}

TEST_F(HeroTablesTest, LookUpsStayWithinTheirTables) {
    // The upper end of a step belongs to it: 10 is still step 1 and 11 begins step 2, while 41
    // lies beyond the last step and gives nothing.
    EXPECT_EQ(hero_advance::getIndexByBrechValue(2, 10), 1);
    EXPECT_EQ(hero_advance::getIndexByBrechValue(2, 11), 2);
    EXPECT_FALSE(hero_advance::getIndexByBrechValue(2, 41));
    EXPECT_THAT(hero_advance::getTrainNeed(3, 25), ElementsAre(testing::Pair("HS3", 30)));
    EXPECT_TRUE(hero_advance::getTrainNeed(4, 0).empty());

    EXPECT_EQ(hero_soulstone::getBuySoulStoneNumByStar("H5", 3, 2), 50);
    // Each pair is one step outside the table, with stars running from 1 to 5 and qualities from 1
    // to 4. Such input must give 0 or nothing instead of a neighbouring row.
    for (const auto& [star, quality] : {std::pair(0, 2), {6, 2}, {3, 0}, {3, 5}}) {
        EXPECT_EQ(hero_soulstone::getBuySoulStoneNumByStar("H5", star, quality), 0);
        EXPECT_FALSE(hero::getGrowUpByHeroId("H5", star, quality));
        EXPECT_FALSE(skill::getUnlockSkillByStar(star, quality));
    }
    EXPECT_EQ(hero_attribute::getHArb("con", "atk_p"), 1);
    EXPECT_EQ(skill::getUnlockSkillByStar(3, 2), 13);
    EXPECT_EQ(skill::openedByRank("H1", 5), "SK502_H1");
    EXPECT_EQ(skill::openedByRank("H1", 3), "");
    EXPECT_EQ(skill::getUpgrade(1, 21).item_num, 51);
    // Level 21 is the last with a price; beyond it an empty row with 0 items comes back.
    EXPECT_EQ(skill::getUpgrade(1, 22).item_num, 0);
    EXPECT_EQ(soldier::getNeedItemFast("S5"), 3);
    EXPECT_EQ(soldier::getSoldiersByType(SoldierType::Marines).back()->soldier_id, "S25");
}

// The limit itself still counts as a share, so 10 is shown as 1000% while 30 is a plain number.
// The sign is dropped: -0.125 becomes 12.5%.
TEST_F(HeroTablesTest, ALegionValueUpToTenIsAShare) {
    for (const auto& [value, shown] : {std::pair(0.07, "7%"), {-0.125, "12.5%"}, {10, "1000%"}, {30, "30"}}) {
        legionSkills.overlay("SK1", {.effect = {{"hp", value}}});
        EXPECT_EQ(skill::getLegionValueText("SK1"), shown);
    }
}

// Each of the two levels is enough alone: VIP 2 gives the fifth place to a lord of level 19, and
// lord level 45 gives the sixth without any VIP. Level 44 with VIP 3 is still held at five.
TEST_F(HeroTablesTest, EitherLordOrVipLevelWidensTheFormation) {
    for (const auto& [lord, vip, size] : {std::array{1, 0, 4}, {19, 2, 5}, {44, 3, 5}, {45, 0, 6}}) {
        // The level is copied into the answer, which stays registered after this round's variable
        // is gone.
        gQuestions->answer<LordLevel>(scope, [lord = lord](const auto&) { return lord; });
        gUser->updateModuleData("actorInfo", Data::map({{"user_info", Data::map({{"vip_lv", vip}})}}));
        EXPECT_EQ(hero_fighting_num::getCurFmtCount(), size) << lord << " " << vip;
    }
    EXPECT_EQ(hero_fighting_num::getTipKey(9), "msg_code_425");
}

// A plain TEST without the core, because it builds its own tables. A and B need each other, so
// both lose their recipes and each is reported. C only leads into the circle without being part of
// it, and keeps its recipe.
TEST(HeroRecipeTable, LeavesOutARecipeThatContainsItself) {
    TemporaryFolder folder;
    files::write(folder / "hero_mr.json", R"({"A": {"need_item": {"B": 1}}, "B": {"need_item": {"A": 1}},
                                              "C": {"need_item": {"A": 1}}})");
    const Tables tables({folder.path()});
    LoggedErrors errors;
    EXPECT_TRUE(hero_mr::getConfigById("A").need_item.empty());
    EXPECT_EQ(hero_mr::getConfigById("C").need_item.size(), 1u);
    EXPECT_THAT(errors.take(), ElementsAre(testing::HasSubstr("row A"), testing::HasSubstr("row B")));
}

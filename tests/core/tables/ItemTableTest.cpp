/*
 * Checks the lookups in the game's item tables: names, pictures, attributes, resources, buffs and
 * gems. It also fixes what an unknown id gives, which is an empty or neutral result rather than a
 * failure.
 */
#include "core/tables/ItemTable.h"

#include "base/LoggedErrors.h"
#include "core/language/LangManager.h"
#include "engine/TestEngine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct ItemTable : testing::Test {
    ItemTable() { services.make<LangManager>(); }

    TestEngine engine;
    Services services;
    Tables tables{{"assets/config"}};
    LoggedErrors errors;
};

}  // namespace

TEST_F(ItemTable, TellsWhatItemsHold) {
    EXPECT_EQ(item::getNameById("G").text, "Gold");
    EXPECT_EQ(item::getItemImgName("PW2"), "PW2");
    EXPECT_EQ(item::getItemImgName("nothing"), "nothing");
    EXPECT_EQ(item::getConfigByType(ITEM_TYPE::MC).size(), 2u);
    EXPECT_THAT(item::getAddLordAtt("EQ1_2"), ElementsAre(Pair("wisdom", 4), Pair("attack", 12)));
    EXPECT_THAT(item::getResDataByItemId("RES2"), testing::SizeIs(2));
    EXPECT_THAT(item::getResDataByItemId("nothing"), IsEmpty());
    // An unknown id still gives a row whose fields read as 0, so such chains need no check in
    // between.
    EXPECT_EQ(items["nothing"].effect["need_lordlv"].whole(), 0);
    EXPECT_EQ(itemBuffs[items["SG1"].effect["buff"].text()].d_time, 86400);

    EXPECT_EQ(item::getGemKind("GEM1_2"), "GEM1");
    EXPECT_EQ(item::getGemKind("GEM99"), "");
    // This is the only error of the whole test: the lookups of "nothing" above have to stay
    // silent.
    EXPECT_THAT(errors.take(), ElementsAre("error getGemById GEM99"));
}

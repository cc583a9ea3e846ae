/*
 * Goes through the whole item table, so a new item without a picture fails here.
 */
#include "ui/icons/ItemLook.h"

#include "core/tables/ItemTable.h"
#include "game/TestGame.h"

#include <gtest/gtest.h>

TEST(ItemLook, EveryItemHasAPicture) {
    TestGame game;
    for (const auto& [id, item] : items)
        EXPECT_NE(lookOf(id).picture, unknownItemPicture) << id << " needs a line in assets/images";
}

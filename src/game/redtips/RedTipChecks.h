#pragma once

#include "core/tables/ItemTable.h"

#include <optional>
#include <string>
#include <string_view>

struct WelfareRecord;

// Whoever changes what a badge stands for has its count worked out anew. The feature that knows is asked;
// when it isn't there, the count stays.

// --- Lord
void checkLordTalent();
/// One who still has the name that the server gave him, and an item to change it.
void checkLordNeedChangeName();
void checkLordEquipData();
void checkCanAdvanceEquip();
void checkLordSuitData();

// --- Bag
/// A count in the bag has changed. With a type only when the item is of that type.
void doCheckItemChange(std::string_view item, std::optional<ITEM_TYPE> type = {});
void checkCanInsertGem();
void checkCanComposeGem();
void checkGemData();
void checkHeroSoulData();
void checkHeroCanBreach();

// --- Guild
void checkGuildMass();

// --- Rewards
void checkWelfareLevelGift(const WelfareRecord& record);
void checkWelfareRewardLogin(const WelfareRecord& record);
void checkWelfareRewardOnline(const WelfareRecord& record);
void checkWelfareDailyTask();
void checkWelfareVipGift(bool vip, bool lottery);
void checkMonthCardGift(bool ordinary, bool extreme);

// --- Campaign
void updateStarData(std::string_view chapter, int count);
/// Of a chapter, or of one of its boss stages.
void updateBossData(std::string_view chapterOrStage, int count);

// --- City
/// How many buffs run now. One that ends stays counted until the next check.
void checkIncreaseBuff();

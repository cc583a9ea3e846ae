#pragma once

#include "core/tables/ItemTable.h"

class Building;
struct UseBuildingItem;
struct WorkToHurry;

/// Sends it, and hurries the work as the server says.
void useBuildingItem(const UseBuildingItem& order);

/// Lists the items of one kind for a work that runs.
void showHurryingItems(ITEM_TYPE item_type, const WorkToHurry& work);
/// Lists the items that shorten the work on a building.
void showHurryingItems(const Building& building);

#pragma once

class Building;
struct UseBuildingItem;

/// Sends it, and hurries the work as the server says.
void useBuildingItem(const UseBuildingItem& order);

/// Lists the items that shorten the work on a building.
void showHurryingItems(const Building& building);

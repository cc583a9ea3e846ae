#pragma once

struct UseBuildingItem;

/// Sends it, and hurries the work as the server says.
void useBuildingItem(const UseBuildingItem& order);

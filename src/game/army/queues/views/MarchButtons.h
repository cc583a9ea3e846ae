#pragma once

#include <functional>

class Layout;
struct MarchQueueDataStruct;

/// Makes the buttons "btnGetInfo", "btnAccelerate", "btnGo", "btnRecall", "btnBack" and "btnDismiss" of a
/// page give their orders to a march of the player's own, and shows those that fit it. `close` is called
/// after an order that leads elsewhere and has left.
void showMarchButtons(const Layout& page, const MarchQueueDataStruct& march, std::function<void()> close);

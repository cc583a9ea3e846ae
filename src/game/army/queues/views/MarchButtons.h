#pragma once

#include <functional>
#include <string>

class Layout;
struct MarchQueueDataStruct;

/// Makes the buttons "btnGetInfo", "btnAccelerate", "btnGo", "btnRecall", "btnBack" and "btnDismiss" of a
/// page give their orders to a march of the player's own. `close` is called after an order that leads
/// elsewhere and has left.
void bindMarchButtons(const Layout& page, const std::string& marchId, std::function<void()> close);
/// Shows those that fit the march now.
void showMarchButtons(const Layout& page, const MarchQueueDataStruct& march);

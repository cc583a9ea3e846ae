#pragma once

#include <functional>

class FrameLayout;
class Node;
class QVScrollList;

/// Adds the usual large frame to a screen.
FrameLayout& createBigFrame(Node& screen, const char* title, std::function<void()> close);

/// The same with an empty list inside, which is returned.
QVScrollList& createListFrame(Node& screen, const char* title, std::function<void()> close);
/// Adds a section header to the list. A `number` above 0 is appended to the key; `remark` stands at the
/// right.
void addHeader(QVScrollList& list, const char* key, int number, const char* remark = nullptr);

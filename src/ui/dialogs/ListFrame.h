#pragma once

#include <functional>

class Layout;
class Node;
class QVScrollList;

/// Adds the usual large frame to a screen and returns the page inside it: a layout of 898 x 522.
Layout& createFramedPage(Node& screen, const char* title, const char* layout, std::function<void()> close);
/// The same with an empty list inside.
QVScrollList& createListFrame(Node& screen, const char* title, std::function<void()> close);
/// Adds a section header to the list. A `number` above 0 is appended to the key; `remark` stands at the
/// right.
void addHeader(QVScrollList& list, const char* key, int number, const char* remark = nullptr);

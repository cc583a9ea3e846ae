#pragma once

#include <functional>

class Node;
class QVScrollList;

/// The usual large frame with a list in it, for a screen that has just been shown.
QVScrollList& createListFrame(Node& screen, const char* title, std::function<void()> close);
/// A row with the name of what follows, and perhaps a remark at its end.
void addHeader(QVScrollList& list, const char* key, int number, const char* remark = nullptr);

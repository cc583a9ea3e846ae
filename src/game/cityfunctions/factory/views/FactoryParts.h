#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>

class Layout;
class Node;
class QVScrollList;

// The parts that the screens of the diamond factory share.

/// Writes a text with markup into its place in a layout, in the middle of the place's height.
void addRuleText(Node& place, const char* key);

/// Adds a list that fills its place in a layout. Its cells stand in the order of their keys.
QVScrollList& addFactoryList(Node& place);
/// Leaves the list with one cell for each key. Cells that are there stay as they are.
void showCells(QVScrollList& list, const std::set<std::string>& keys,
               const std::function<std::unique_ptr<Node>(const std::string& key)>& create);

/// Loads a cell that has the parts "portrait" and "name".
std::unique_ptr<Layout> createLordCell(const char* file, const std::string& name, const std::string& img,
                                       const std::string& head);

#pragma once

#include <string>
#include <string_view>

class Layout;

/// Fills a box of a layout that has the labels "caption" and "value". The caption gets a colon.
void showLine(const Layout& page, std::string_view line, const char* caption, std::string value);

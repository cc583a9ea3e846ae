#pragma once

#include <memory>

class Layout;

/// The page on which gift codes are exchanged and the inviter is named, in one of its two widths.
std::unique_ptr<Layout> createCodeArea(const char* layout);

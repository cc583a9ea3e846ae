#pragma once

#include <optional>
#include <string>

class Layout;

/// Fills in a page that includes "resourceLine": the resource's icon and an amount of it, which is red while
/// it is below the need.
void showResourceLine(const Layout& page, const std::string& code, double amount, std::optional<double> need);

#pragma once

#include <memory>

class Layout;
struct TeamReport;

/// A team in the damage analysis. Its bar is full at `mostDamage`.
std::unique_ptr<Layout> createTeamReportRow(const TeamReport& team, bool isEnemy, double mostDamage);

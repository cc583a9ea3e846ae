#pragma once

class Layout;
struct MarchTarget;

/// Fills "icon", "doing" and "target": what a march is for, and where it goes.
void showTarget(const Layout& page, const MarchTarget& target);
/// Fills "time" with how long a march without soldiers takes.
void showMarchTime(const Layout& page, const MarchTarget& target);

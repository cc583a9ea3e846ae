#pragma once

class Building;

/// Whether the guild can be asked to help with the building's construction, or with the institute's research.
/// Also where a lord has no guild yet, once he may join one.
bool canAskForHelp(const Building& building);

/// Uses up the one request of this work, whatever comes of it. A player without a guild is offered one.
void askForHelp(Building& building);

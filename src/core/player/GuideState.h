#pragma once

/// The guide's tasks are behind the player. Pop-ups wait for it.
bool isGuideOver();
/// The guide no longer leads the player's finger.
bool isGuideFinished();
/// The guide opens the places that the player may touch.
bool isGuideLeading();

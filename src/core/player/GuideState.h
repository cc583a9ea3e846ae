#pragma once

/// Whether the player has completed the tutorial's tasks. Pop-ups wait for this.
bool isGuideOver();
/// Whether the forced part of the tutorial has ended or is skipped.
bool isGuideFinished();
/// Whether the tutorial currently decides where the player may touch.
bool isGuideLeading();

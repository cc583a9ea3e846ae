#pragma once

#include "base/Words.h"

class Layout;
struct SoldierTrainQueueDataStruct;

/// Seconds between two redraws of a count-down; short enough that no second is skipped.
inline constexpr float progressInterval = 0.25f;

/// Whole seconds until the training ends; 0 for one that waits to be collected.
double secondsLeft(const SoldierTrainQueueDataStruct& training);

/// Fills the part of a page that includes "trainingProgress": who is trained, the bar and the time left.
/// `count` stands in brackets after the name.
void showProgress(const Layout& page, const SoldierTrainQueueDataStruct& training, const Finished& count);

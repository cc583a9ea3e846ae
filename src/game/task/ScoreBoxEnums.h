#pragma once

/// The state of a box on the score bar of the daily or the seven-day tasks.
enum class ScoreBox { Unreached, Reached, Opened };

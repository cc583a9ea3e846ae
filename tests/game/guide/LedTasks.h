#pragma once

#include <string>

class TestGame;

/// Makes a beginner who does the tasks of the guide line through the managers, with nothing but what he has
/// and earns, and signs in anew. The test fails where he can't go on.
void playLedTasks(TestGame& game, const std::string& uid);

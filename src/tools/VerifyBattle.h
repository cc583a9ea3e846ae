#pragma once

#include <iosfwd>
#include <string>
#include <vector>

/// The command `verify-battle`: reruns a battle record without a display and prints its statistics as JSON,
/// or its state hash. The answer is the exit code: 0, 1 for a bad record, 2 for wrong arguments.
int verifyBattle(const std::vector<std::string>& arguments, std::istream& input, std::ostream& output,
                 std::ostream& errors);

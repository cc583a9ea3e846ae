/*
 * Defines the table of named numbers behind march times and action power.
 */
#include "game/world/WorldRuleTable.h"

const ConfigTable<double> worldRules{"brannock_rule"};

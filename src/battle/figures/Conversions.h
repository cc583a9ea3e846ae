/*
 * Turns base statistics into attack, defence and hit points by fixed factors, one function for
 * each pair. A caller adds up the parts that go to the same attribute: `str` 100 and `cmd` 80 give
 * a soldier 20 + 80 = 100 physical attack.
 */
#pragma once

// What a hero's base statistics are worth: "h_" to himself, "s_" to each of his soldiers.

namespace battle {

constexpr double h_str_to_p_atk(double str) { return 4 * str; }
constexpr double h_str_to_p_def(double str) { return 1 * str; }
constexpr double h_inte_to_m_atk(double inte) { return 4 * inte; }
constexpr double h_inte_to_m_def(double inte) { return 1 * inte; }
constexpr double h_def_to_p_def(double def) { return 4 * def; }
constexpr double h_def_to_m_def(double def) { return 4 * def; }
constexpr double h_con_to_hp(double con) { return 20 * con; }

// Each of these factors is a twentieth of its "h_" counterpart.
constexpr double s_str_to_p_atk(double str) { return 0.2 * str; }
constexpr double s_str_to_p_def(double str) { return 0.05 * str; }
constexpr double s_inte_to_m_atk(double inte) { return 0.2 * inte; }
constexpr double s_inte_to_m_def(double inte) { return 0.05 * inte; }
constexpr double s_def_to_p_def(double def) { return 0.2 * def; }
constexpr double s_def_to_m_def(double def) { return 0.2 * def; }
constexpr double s_con_to_hp(double con) { return 1 * con; }
// `cmd` has no "h_" counterpart. A point of it is worth five points of `str`, `inte` or `con` to a
// soldier.
constexpr double s_cmd_to_p_atk(double cmd) { return 1 * cmd; }
constexpr double s_cmd_to_p_def(double cmd) { return 0.25 * cmd; }
constexpr double s_cmd_to_m_atk(double cmd) { return 1 * cmd; }
constexpr double s_cmd_to_m_def(double cmd) { return 0.25 * cmd; }
constexpr double s_cmd_to_hp(double cmd) { return 5 * cmd; }

}  // namespace battle

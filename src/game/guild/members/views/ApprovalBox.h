#pragma once

class CheckBox;
class Scope;

/// Ticked while the guild lets everybody in at once. A tap asks the server for the other way, and the tick
/// changes only when the server has agreed.
void bindApproval(CheckBox& box, const Scope& owner);

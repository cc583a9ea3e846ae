#pragma once

/// The dialog in which the box for an escort is chosen.
struct ChooseEscortBox {};

#pragma once

/// Asks the server for the running theme event; its screen comes with the answer.
struct OpenThemeActivityView {};

#pragma once

// Screens of features that the common dialogs lead to.

// --- shop
/// Where diamonds are bought.
struct SHOW_PAYMENT_VIEW {};
/// The same as a window over a scene that has no such screen.
struct TopUpOverScene {};

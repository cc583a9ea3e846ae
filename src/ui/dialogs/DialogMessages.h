#pragma once

// Screens of features that the common dialogs lead to.

// --- shop
/// Where diamonds are bought.
struct SHOW_PAYMENT_VIEW {};

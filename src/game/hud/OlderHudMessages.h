#pragma once

// --- Screens that no tap leads to
/// The main screen of older versions, in place of the present one for as long as it is open.
struct OlderMainUI {};
/// How to grow stronger, by topics.
struct GameHelp {};

// --- Orders to the older main screen. Nobody obeys while it isn't open.
/// An offer has ended or was bought.
struct UpdateTopMenuBar {};
struct ShowTaskQuickGuide {
    bool show = false;
};

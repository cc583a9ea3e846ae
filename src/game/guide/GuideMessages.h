#pragma once

/// The tutorial manager answers that it is there. Without it nothing would ever open the guide mask.
struct LeadsThePlayer {
    using Answer = bool;
};

/// For a new player: the tutorial makes its steps before the intro story begins.
struct PrepareGuideSteps {};
/// The intro story lets a new player choose the first hero, then the lord.
struct SelectHero {};

/// For the statistics of the first steps: a tap on the world map.
struct ClickWorldTile {};

#pragma once

#include "base/Signal.h"
#include "base/Words.h"
#include "game/hero/HeroViewMessages.h"

/// What the heroes' screens follow: `gHeroMgr->events.changed.connect(scope(), …)`. The events for tasks and
/// tutorial go through `gEvent`, see `HeroEventMessages.h`.
struct HeroEvents {
    /// A record of the store is new or has changed in any way, be it level, rank or power.
    Signal<const std::string&> changed;
    /// The slots of any hero may have other states or counts.
    Signal<> militaryChanged;
    /// The list would look different: it follows each of the two above. Many may come in one frame.
    Signal<> updateBrowseView;

    /// Comes before the store changes, so that a screen can hold back what an effect will reveal.
    Signal<const HeroAdvance&> advancing;
    /// The player has confirmed the result panel of a rank-up or a star-up.
    Signal<const HeroAdvance&> advanceConfirmed;
    /// A breakthrough stands in the store. The hero screen opens its result panel.
    Signal<const HeroAdvance&> heroBreachChange;
    Signal<const HeroExpUsed&> expUsed;
    Signal<const HeroWore&> wore;
    /// Gains to float over the hero screen, one after another: "Attack + 12".
    Signal<const std::vector<Finished>&> flutter;
};

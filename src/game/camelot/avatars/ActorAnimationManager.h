#pragma once

#include "base/Scope.h"
#include "base/Signal.h"
#include "core/Services.h"
#include "engine/nodes/Animations.h"
#include "game/camelot/avatars/AvatarLayers.h"

#include <array>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

/// One animation of a sheet: {ActorKind::Mounts, "3", "mrun", 4, "up"}.
struct ActorAnimation {
    ActorKind kind = ActorKind::Actor;
    std::string id;
    std::string_view action;
    int direction = 0;  ///< as drawn; 0 is the usual one of an `NPC`
    std::string_view part;
};

/// The frames of all walking figures. Each sheet is loaded once and shared by everybody who shows it, until
/// its kind is released; what is still shown then keeps its pictures.
///
///     gActorAnimation->loaded.connect(scope(), [this](ActorKind, const std::string&) { refresh(); });
///     if (const auto run = gActorAnimation->getAnimationAsync({ActorKind::Mounts, "3", "mrun", 4, "up"})) …
class ActorAnimationManager {
public:
    using Animated = std::shared_ptr<const Animation>;
    static constexpr float ANIMATION_FRAME = 1.0f / 24;  ///< seconds

    /// Nothing, and no word in the log, while the sheet isn't loaded; `load` reads it now, which blocks.
    Animated getAnimation(const ActorAnimation& wanted, bool load = false);
    /// Begins to load a missing sheet beside the frame loop; `loaded` tells when to ask again.
    Animated getAnimationAsync(const ActorAnimation& wanted);

    void loadAnimation(ActorKind kind, const std::string& id);
    void loadAnimationAsync(ActorKind kind, const std::string& id);
    void releaseAll(ActorKind kind);
    void releaseAll();

    bool isLoaded(ActorKind kind, const std::string& id) const { return of(kind).loaded.contains(id); }
    /// Whether it was loaded in vain, because it lacks a frame.
    bool isFaulty(ActorKind kind, const std::string& id) const { return of(kind).faulty.contains(id); }
    /// Whether the tables know such a sheet.
    bool hasSheet(ActorKind kind, const std::string& id) const;

    /// A sheet that was loaded beside the frame loop can be used.
    Signal<ActorKind, const std::string&> loaded;
    /// It can't, and nobody need wait for it any longer.
    Signal<ActorKind, const std::string&> failed;

private:
    using ByName = std::map<std::string, Animated, std::less<>>;
    struct Store {
        std::map<std::string, ByName> loaded;
        std::set<std::string> loading;
        std::set<std::string> faulty;  ///< lack a frame, which was logged
    };
    const Store& of(ActorKind kind) const { return stores_[static_cast<std::size_t>(kind)]; }
    Store& of(ActorKind kind) { return stores_[static_cast<std::size_t>(kind)]; }
    bool canLoad(ActorKind kind, const std::string& id) const;
    void build(ActorKind kind, const std::string& id);

    std::array<Store, 5> stores_;
    Scope scope_;
};

inline constexpr Service<ActorAnimationManager> gActorAnimation;

/// What is shown for a number without a sheet: the first clothes or weapon of its race, the first wings or
/// mount.
int fallbackOf(ActorKind kind, int id);

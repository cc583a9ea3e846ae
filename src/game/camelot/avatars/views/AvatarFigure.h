#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"
#include "game/camelot/avatars/AvatarLayers.h"

#include <array>
#include <memory>
#include <optional>
#include <string>

class Shader;
class Sprite;

/// A lord without name and shadow, his feet on the node's origin. He is a still picture that looks at the
/// player; on a map he turns and moves as soon as the sheets of all that he wears are there. Only his mount
/// always moves. Nothing is read or drawn on the frame loop.
class AvatarFigure : public Node {
public:
    /// With `oneWing`, all races share the wings of the first.
    explicit AvatarFigure(const AvatarLook& look, bool oneWing = true);

    const AvatarLook& look() const { return look_; }
    void setLook(const AvatarLook& look);
    int direction() const { return direction_; }
    /// Throws for what is none of the eight.
    void setDirection(int direction);
    const std::string& state() const { return state_; }
    void setState(const std::string& state);
    /// From now on he needs his sheets.
    void enterMap();

    /// Of all layers; nothing shows the plain pictures again.
    void setShader(const std::shared_ptr<const Shader>& shader);
    void setLayerOpacity(float opacity);
    /// Leaves only his mount.
    void showPerson(bool shown);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    static constexpr int PLAYING_ACTION = 65670;

    void loadStills();
    void refresh();
    bool areReady(const avatar::Pose& pose, std::initializer_list<avatar::Slot> slots) const;
    void play(avatar::Slot slot, const avatar::Pose& pose);
    void showStill(avatar::Slot slot, const avatar::Pose& pose);
    void showIcon(bool shown);

    AvatarLook look_;
    const bool oneWing_;
    int direction_ = avatar::DIR_SOUTH;
    std::string state_ = avatar::STATE_STAND;
    bool isOnMap_ = false;
    bool isPersonShown_ = true;
    Node& layers_;
    std::array<Sprite*, avatar::slots> sprites_;
    std::array<Picture, avatar::slots> stills_;  ///< large, so that who moves has none
    std::optional<AvatarLook> stillsOf_;         ///< they show this look, or will when they are loaded
    Scope loading_;                              ///< of the stills
};

#pragma once

#include "ui/screens/BaseView.h"

#include <functional>
#include <string>

class CityView;
class Layout;

/// A screen over the dimmed city, whose camera has come close to one slot. It hides the HUD and takes every
/// touch. However it goes, HUD and camera come back.
class CityOverlay : public BaseView {
public:
    void init() final;
    /// With `after`, the camera stays where it is and `after` takes it on.
    void close(const std::function<void()>& after = {});

protected:
    /// The layout includes "cityOverlay" and "buildingAbout".
    explicit CityOverlay(const char* layout) : layout_(layout) {}

    /// A place of the map, and where on the screen the camera puts it; see `CityCamera::lookingAt`.
    struct Focus {
        Vec2 place;
        Vec2 screenRatio;
    };

    static constexpr float zoom = 1.5f;

    /// False keeps the overlay from opening.
    virtual bool checkPrecondition() const = 0;
    virtual Focus focus() const = 0;
    virtual void build() = 0;
    virtual void onReturn() { close(); }
    /// What is called when the camera is back, by which time the overlay has gone.
    virtual std::function<void()> afterCamera() const { return {}; }

    Layout& page() const { return *page_; }
    CityView& map() const { return *map_.get(); }
    /// Writes a title and the explanation of a kind of building.
    void showAbout(const std::string& title, const std::string& build_id) const;
    /// A callback that closes the overlay, if it is still open then.
    std::function<void()> closer();

    void onEnter() override;
    void onExit() override;

private:
    const char* layout_;
    Layout* page_ = nullptr;
    Weak<CityView> map_;
};

#pragma once

/// How a released content comes to rest on one axis: it glides on with the speed of the finger, swings back
/// from an end that it passes, and returns from beyond an end within 0.3 s.
class ScrollMotion {
public:
    /// Positions between the ends can be rested at. Speed is in points a second.
    ScrollMotion(float from, float speed, float lowEnd, float highEnd);

    float seconds() const { return glide_ + swing_; }
    float at(float seconds) const;

private:
    float from_;
    float speed_;
    float end_;        ///< where it comes to rest
    float glide_ = 0;  ///< seconds until it rests or passes an end
    float swing_ = 0;  ///< seconds beyond that end
    float entry_ = 0;  ///< how far beyond the end the swing begins
    float entrySpeed_ = 0;
};

#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <optional>

class Label;
class NineSlice;
class QVButton;
class Sprite;
class TextField;

class QVSliderBar;

struct SliderInfo {
    double interval = 1;  ///< the step of the minus and plus buttons
    double maxNum = 100;
    double num = 0;
    std::optional<double> minNum;  ///< unset: equal to `interval`
    /// Called after every change, and for the first value.
    std::function<void(QVSliderBar& slider, double value)> callback;
};

/// Picks an amount: by a thumb on a bar, or step by step. Placed by the left end of the bar, half-way up.
///
///     auto& amount = make<QVSliderBar>(SliderInfo{
///         .maxNum = held, .num = 1, .callback = [this](auto&, double n) { showPrice(n); }});
class QVSliderBar : public Node {
public:
    explicit QVSliderBar(SliderInfo info = {});

    /// Sets the value. One above the maximum is ignored; one below the minimum becomes the minimum.
    void setBarValue(double value);
    void setBarValueNoCallBack(double value);
    /// Moves the thumb as the finger does.
    void setBarShiftLength(float way);
    /// Sets thumb and value without calling the callback, for screens with a limit of their own.
    void changeProgressBarWidth(float way, double value);

    double getNum() const { return num_; }
    double getMaxNum() const { return info_.maxNum; }
    void setMaxNum(double most) { info_.maxNum = most; }
    void setAddButtonEnabled(bool enabled);

    // --- The box with the number
    void setNumVisible(bool visible);
    void setLabelPos(Vec2 leftMiddle);
    void setLabelBgContentSize(Size size);
    /// Shows the maximum after the number: "/100".
    void showMaxNums();

protected:
    struct WithoutNumber {};
    QVSliderBar(WithoutNumber, SliderInfo info);
    void start();

    virtual void showNumber(double value);
    virtual Rect numberBox() const;

    SliderInfo info_;

private:
    void addBar();
    void addButtons();
    void placeNumber(const Rect& box);
    bool hasRange() const { return info_.maxNum >= *info_.minNum; }
    void placeThumb(float x, float fillWidth);
    bool set(double value);
    void tell();

    NineSlice* fill_ = nullptr;
    Sprite* thumb_ = nullptr;
    QVButton *minus_ = nullptr, *plus_ = nullptr;
    Node *number_ = nullptr, *ground_ = nullptr;
    Label* label_ = nullptr;
    double num_ = 0;
};

/// A `QVSliderBar` with a field in which the amount can be typed.
class QVSliderBarEditBox : public QVSliderBar {
public:
    explicit QVSliderBarEditBox(SliderInfo info = {});

    void setEditBoxVisible(bool visible);

private:
    void showNumber(double value) override;
    Rect numberBox() const override;
    void takeTyped();

    double first_;
    TextField* field_ = nullptr;
};

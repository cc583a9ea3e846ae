#pragma once

#include "base/Signal.h"
#include "core/LorwickConfig.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

/// What an icon shows in one of its parts. Writing a value draws the part, also when it is the same again;
/// a field that is emptied leaves its part as it was. Absent is not 0.
template <class T>
class IconField {
public:
    IconField() = default;
    template <class Value, class = std::enable_if_t<std::is_convertible_v<Value, T>>>
    IconField(Value&& value) : value_(std::forward<Value>(value)) {}
    /// A copy brings the value; who draws it stays where it is.
    IconField(const IconField& other) : value_(other.value_) {}
    IconField& operator=(const IconField& other) {
        value_ = other.value_;
        if (value_) written_(*value_);
        return *this;
    }

    explicit operator bool() const { return value_.has_value(); }
    T valueOr(T usual) const { return value_.value_or(std::move(usual)); }

    /// Draws at once, a field without value as `usual`.
    void draw(const Scope& owner, const T& usual, const std::function<void(const T&)>& draw) const {
        draw(value_.value_or(usual));
        written_.connect(owner, draw);
    }
    /// Only what is written from now on.
    void follow(const Scope& owner, std::function<void(const T&)> draw) const {
        written_.connect(owner, std::move(draw));
    }

private:
    std::optional<T> value_;
    mutable Signal<const T&> written_;
};

/// An item, a resource or diamonds.
struct ItemIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::ITEM;

    IconField<std::string> id;
    IconField<double> num;  ///< a negative one is not shown
    IconField<bool> bCheck;
    IconField<bool> bGary;  ///< grey, unless it says no; for icons that can be `grey`
};

/// A hero's head. What is negative isn't shown.
struct HeroIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::HERO;

    IconField<std::string> id;
    IconField<int> lv;
    IconField<int> star;
    IconField<int> military_lv;
    IconField<bool> bGary;
    IconField<bool> bCheck;
    IconField<bool> bSelect;
    /// Shares, on bars below the icon. The bars come when these are written to an icon that stands.
    IconField<double> hp_rate, anger_rate;
};

/// A hero's head with what a battle has taught him.
struct HeroExpIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::HERO_EXP;

    IconField<std::string> id;
    IconField<int> lv;
    IconField<int> star;
    IconField<int> military_lv;
    IconField<double> exp_rate;    ///< share of the level's experience
    IconField<double> exp_obtain;  ///< gained
    IconField<int> lv_up_num;      ///< levels gained
};

struct SkillIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::SKILL;

    IconField<std::string> id;
};

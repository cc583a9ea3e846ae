#pragma once

#include "base/Signal.h"
#include "core/LorwickConfig.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

/// The value that one part of an icon shows. Assigning a value redraws the part, even if it is unchanged;
/// assigning an empty field leaves the part as it was. An empty field is not the same as 0.
template <class T>
class IconField {
public:
    IconField() = default;
    template <class Value, class = std::enable_if_t<std::is_convertible_v<Value, T>>>
    IconField(Value&& value) : value_(std::forward<Value>(value)) {}
    /// Copies the value only; the listeners stay with the original.
    IconField(const IconField& other) : value_(other.value_) {}
    IconField& operator=(const IconField& other) {
        value_ = other.value_;
        if (value_) written_(*value_);
        return *this;
    }

    explicit operator bool() const { return value_.has_value(); }

    /// Calls `draw` now, with `usual` if the field is empty, and after every assignment.
    void draw(const Scope& owner, const T& usual, const std::function<void(const T&)>& draw) const {
        draw(value_.value_or(usual));
        written_.connect(owner, draw);
    }
    /// Calls `draw` after every assignment, but not now.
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
    IconField<bool> bGary;  ///< greys an icon made with the option `grey`, unless set to false
};

/// A hero's head. Negative values are not shown.
struct HeroIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::HERO;

    IconField<std::string> id;
    IconField<int> lv;
    IconField<int> star;
    IconField<int> military_lv;
    IconField<bool> bGary;
    IconField<bool> bCheck;
    IconField<bool> bSelect;
    /// Fractions for the bars below the icon. The bars appear when these are assigned on an existing icon.
    IconField<double> hp_rate, anger_rate;
};

/// A hero's head with the experience gained in a battle.
struct HeroExpIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::HERO_EXP;

    IconField<std::string> id;
    IconField<int> lv;
    IconField<int> star;
    IconField<int> military_lv;
    IconField<double> exp_rate;    ///< share of the level's experience
    IconField<double> exp_obtain;  ///< experience gained
    IconField<int> lv_up_num;      ///< levels gained
};

struct SkillIconData {
    static constexpr ICON_TYPE style = ICON_TYPE::SKILL;

    IconField<std::string> id;
};

#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/screens/BaseView.h"

#include <any>
#include <concepts>
#include <memory>
#include <string>

/// The argument struct of a view, whose type also selects the view: `openView(GuildMemberCard{.guild = id})`.
class ViewArguments {
public:
    template <class Arguments>
    requires(!std::derived_from<Arguments, ViewArguments> && !std::derived_from<Arguments, Node>)
        ViewArguments(Arguments arguments)
        : name_(typeName<Arguments>()), value_(std::move(arguments)) {}

    const std::string& name() const { return name_; }
    template <class Arguments>
    const Arguments& as() const {
        return std::any_cast<const Arguments&>(value_);
    }

private:
    std::string name_;
    std::any value_;
};

struct ViewKind {
    std::string path;  ///< the name that config tables use for the view
    std::unique_ptr<BaseView> (*make)(const ViewArguments& arguments);
    ViewArguments sample;
};

/// Every view that can be opened, by the name of its arguments.
using Views = Registry<ViewKind>;

/// Registers a view, in its own source file. The sample arguments are for the test that opens all views.
///
///     const ViewRow<GuildMemberCardView> row{"app.guild.view.GuildMemberCard", GuildMemberCard{…}};
///
/// The view's constructor takes the argument struct, or nothing if it has no use for it.
template <class View>
struct ViewRow : Views::Entry {
    template <class Arguments>
    ViewRow(std::string path, Arguments sample)
        : Entry(std::string(typeName<Arguments>()), {std::move(path), make<Arguments>, std::move(sample)}) {}

private:
    template <class Arguments>
    static std::unique_ptr<BaseView> make(const ViewArguments& arguments) {
        if constexpr (std::constructible_from<View, const Arguments&>)
            return std::make_unique<View>(arguments.as<Arguments>());
        else
            return std::make_unique<View>();
    }
};

#pragma once

#include "base/Data.h"
#include "base/Reading.h"

/// An id of the server. It comes as a number or as a text and is one text from here on; ids of different
/// kinds don't mix.
///
///     using MailId = Id<struct MailKind>;
template <class Kind>
class Id {
public:
    Id() = default;
    explicit Id(std::string text) : text_(std::move(text)) {}

    const std::string& text() const { return text_; }
    explicit operator bool() const { return !text_.empty(); }
    friend auto operator<=>(const Id&, const Id&) = default;

private:
    std::string text_;
};

template <class Kind>
bool readValue(Id<Kind>& id, const Data& data, Reading& reading) {
    if (!data.isText() && !data.isNumber()) return reading.problem("not an id");
    id = Id<Kind>(data.text());
    return true;
}

template <class Kind>
struct std::hash<Id<Kind>> {
    std::size_t operator()(const Id<Kind>& id) const { return std::hash<std::string>{}(id.text()); }
};

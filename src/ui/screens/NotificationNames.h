#pragma once

#include "base/Record.h"
#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/screens/NotificationCenter.h"

#include <type_traits>

struct NotificationKind {
    void (*send)(const Data& data);
    void (*addToQueue)(const Data& data);  ///< for the world map
};
/// The notifications that the tutorial's tables name.
using NotificationNames = Registry<NotificationKind>;

/// Registers a notification by name, in a source file of the feature that listens to it: `const
/// NotificationName<FOCUS_MESH_POS> focus;` One with fields needs a `fieldsOf`. If the data lack a required
/// field, that is logged and nothing is sent.
template <class Code>
struct NotificationName : NotificationNames::Entry {
    NotificationName() : Entry(std::string(typeName<Code>()), {send, addToQueue}) {}

private:
    static std::optional<Code> read(const Data& data) {
        if constexpr (std::is_empty_v<Code>)
            return Code{};
        else
            return readRecord<Code>(data ? data : Data::map(), std::string(typeName<Code>()));
    }
    static void send(const Data& data) {
        if (const auto code = read(data)) _GSN(*code);
    }
    static void addToQueue(const Data& data) {
        if (auto code = read(data)) gNotificationCenter->addNotificationToQueue(std::move(*code));
    }
};

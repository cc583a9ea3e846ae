#pragma once

#include "base/Data.h"
#include "engine/network/ByteBuffer.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// Reads binary records of the servers of shared maps by a description:
///
///     const Protocol move{{
///         defineDesc("stp", PT_UChar),
///         defineDesc("name", PT_MiniString),
///         defineDesc("path", PT_Array(Protocol{{defineDesc("x", PT_UShort), defineDesc("y", PT_UShort)}})),
///     }};
///     const Data record = move.readStream(buffer);  // record["path"][1]["x"]
class Protocol {
public:
    enum Basic {
        PT_Bool = 1,
        PT_UChar,
        PT_Char,
        PT_Short,
        PT_UShort,
        PT_Int,
        PT_UInt,
        PT_Float,
        PT_LLong,  ///< no server sends one, and none can be read
        PT_Double,
        PT_MiniString,   ///< up to 255 bytes
        PT_String,       ///< up to 65535 bytes
        PT_LargeString,  ///< any length
    };

    /// The encoding of a value: a basic type, a list, a map or a nested record.
    class Type {
    public:
        using Read = std::function<Data(ByteBuffer& buffer, const std::string& name)>;
        Type(Basic type);
        Type(Protocol record);
        explicit Type(Read read) : read_(std::move(read)) {}

        Data read(ByteBuffer& buffer, const std::string& name) const { return read_(buffer, name); }

    private:
        Read read_;
    };

    struct Field {
        std::string name;
        std::optional<Type> type;
        Data usual;            ///< the default for a field that is missing or unreadable
        bool isLocal = false;  ///< the field is not on the wire
        Data checkValue;       ///< any other value ends the record
    };

    explicit Protocol(std::vector<Field> fields) : fields_(std::move(fields)) {}

    /// Reads one record from the buffer's position. A truncated record keeps the fields read so far, and all
    /// fields are logged.
    Data readStream(ByteBuffer& buffer) const;

private:
    friend class Type;
    bool readField(const Field& field, ByteBuffer& buffer, Data& record) const;
    void logFields(ByteBuffer& buffer) const;

    std::vector<Field> fields_;
};

using enum Protocol::Basic;

/// Describes one field. The name must not be empty.
Protocol::Field defineDesc(std::string name, Protocol::Type type, Data usual = {}, bool isLocal = false,
                           Data checkValue = {});
/// A type that is read by the given function.
Protocol::Type PT_Custom(Protocol::Type::Read read);
Protocol::Type PT_Array(Protocol::Type value);      ///< up to 65535 values
Protocol::Type PT_MiniArray(Protocol::Type value);  ///< up to 255 values
Protocol::Type PT_Map(Protocol::Type key, Protocol::Type value);

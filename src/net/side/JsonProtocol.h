#pragma once

#include "base/Data.h"

#include <functional>
#include <string>
#include <vector>

/// Brings the values of a decoded answer into the types that a description names. What isn't described comes
/// along as it is, with a line in the log.
///
///     const JsonProtocol reward{{
///         JsonProtocol::define("sword", JsonProtocol::PT_Number),
///         JsonProtocol::define("money", JsonProtocol::PT_Map(JsonProtocol::PT_String,
///         JsonProtocol::PT_Number)),
///     }};
class JsonProtocol {
public:
    enum Simple { PT_Bool = 1, PT_Number, PT_String };

    class Type {
    public:
        /// Gets the field's usual value, too, for what can't be read.
        using Read = std::function<Data(const Data& value, const std::string& name, const Data& usual)>;
        Type(Simple type);
        Type(JsonProtocol record);
        explicit Type(Read read) : read_(std::move(read)) {}

        Data read(const Data& value, const std::string& name, const Data& usual = {}) const {
            return read_(value, name, usual);
        }

    private:
        Read read_;
    };

    struct Field {
        std::string name;
        Type type;
        Data usual;
        bool isLocal = false;  ///< never read: the field always has its usual value
    };

    explicit JsonProtocol(std::vector<Field> fields) : mDesc_(std::move(fields)) {}
    Data read(const Data& record) const;

    /// A name is needed.
    static Field define(std::string name, Type type, Data usual = {}, bool isLocal = false);
    static Type PT_Custom(Type::Read read);
    static Type PT_Array(Type value);
    static Type PT_Map(Type key, Type value);

private:
    std::vector<Field> mDesc_;
};

/// The descriptions that there are, by the actions whose answers they fit. Nothing for any other.
const JsonProtocol* findProtocolDesc(const std::string& action);

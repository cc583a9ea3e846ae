#pragma once

#include "base/Data.h"

#include <functional>
#include <string>
#include <vector>

/// Converts the values of a decoded answer to the types that a description names. An undescribed value is
/// kept as it is, with a line in the log.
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
        /// A reader also receives the field's default, to return for a value that it can't read.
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

    /// Describes one field. The name must not be empty.
    static Field define(std::string name, Type type, Data usual = {}, bool isLocal = false);
    static Type PT_Custom(Type::Read read);
    static Type PT_Array(Type value);
    static Type PT_Map(Type key, Type value);

private:
    std::vector<Field> mDesc_;
};

/// The description of an action's answer; null if the action has none.
const JsonProtocol* findProtocolDesc(const std::string& action);

/*
 * Translates between names and the numbers or other names used in messages, from JSON tables read
 * once at construction. A table that can't be parsed throws there, with the file and the reason.
 * Later lookups only read the maps.
 */
#include "localserver/Codes.h"

#include "base/Files.h"
#include "base/Json.h"

#include <stdexcept>

namespace localserver {

namespace {

Data readTable(const std::string& file) {
    const JsonResult content = readJson(files::read(file).value_or(""));
    if (!content) throw std::runtime_error(file + ": " + content.error);
    return content.data;
}

}  // namespace

Codes::Codes(const std::string& file) {
    for (const auto& [name, code] : readTable(file).entries()) {
        codes_[name] = static_cast<int>(code.whole());
        // An entry "login": 7 makes code("login") 7 and name(7) "login", while an unlisted 8
        // becomes "8". If two names share a number, both lead to it, but the number leads back to
        // the one read last.
        names_[static_cast<int>(code.whole())] = name;
    }
}

std::string Codes::name(int code) const {
    const auto found = names_.find(code);
    return found == names_.end() ? std::to_string(code) : found->second;
}

int Codes::code(const std::string& name) const {
    const auto found = codes_.find(name);
    if (found == codes_.end()) throw std::runtime_error("no code for the message " + name);
    return found->second;
}

ActionNames::ActionNames(const std::string& file) {
    // Turned round: the file leads from name to action, the lookup from action to name.
    for (const auto& [name, action] : readTable(file).entries()) names_[action.text()] = name;
}

std::string ActionNames::name(const std::string& action) const {
    const auto found = names_.find(action);
    return found == names_.end() ? action : found->second;
}

}  // namespace localserver

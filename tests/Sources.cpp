/*
 * Reads the project's own C++ files and finds the types that they define. A text from
 * readSources() goes through tokensOf(), which drops whatever skipped() steps over, and the tokens
 * go to globalTypesOf(), which follows braces and namespaces. The tokens are views, so the text
 * must outlive them.
 */
#include "Sources.h"

#include "base/Files.h"

#include <algorithm>
#include <cctype>
#include <cstring>
#include <filesystem>

namespace {

bool isInName(char sign) { return std::isalnum(static_cast<unsigned char>(sign)) || sign == '_'; }

/// The place behind the next `ending`, or the end of the text.
const char* behind(const char* at, const char* ending) {
    const char* found = std::strstr(at, ending);
    return found ? found + std::strlen(ending) : at + std::strlen(at);
}

/// The place behind the next `ending` that no backslash escapes.
const char* behindUnescaped(const char* at, char ending) {
    // A backslash takes the sign behind it along, so an escaped quote does not end its literal;
    // the test of at[1] keeps the loop from passing the end of the text.
    for (; *at && *at != ending; ++at)
        if (*at == '\\' && at[1]) ++at;
    return *at ? at + 1 : at;
}

/// The place behind the blank, comment, literal or preprocessor line that begins here; `at` when none does.
const char* skipped(const char* at) {
    if (*at == ' ' || *at == '\n') return at + 1;
    if (*at == '/' && at[1] == '/') return behind(at, "\n");
    if (*at == '/' && at[1] == '*') return behind(at, "*/");
    if (*at == '#') return behindUnescaped(at, '\n');
    if (*at == '"' || *at == '\'') return behindUnescaped(at + 1, *at);
    if (*at == 'R' && at[1] == '"') {
        const std::string delimiter(at + 2, std::strcspn(at + 2, "("));
        return behind(at + 2, (")" + delimiter + '"').c_str());
    }
    return at;
}

}  // namespace

std::vector<Source> readSources(const std::string& folder) {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (const std::string path = entry.path().generic_string();
            path.ends_with(".h") || path.ends_with(".cpp"))
            paths.push_back(path);
    // The iterator gives files in no fixed order.
    std::sort(paths.begin(), paths.end());
    std::vector<Source> sources;
    // A file that cannot be read ends the call with an exception, as value() throws on an empty
    // optional.
    for (const std::string& path : paths) sources.push_back({path, files::read(path).value()});
    return sources;
}

Tokens tokensOf(const std::string& text) {
    Tokens tokens;
    for (const char *at = text.c_str(), *end = at; *at; at = end) {
        if ((end = skipped(at)) != at) continue;
        // In 1'000 the mark belongs to the number; otherwise it would begin a literal that
        // swallows the code up to the next mark.
        const bool isNumber = std::isdigit(static_cast<unsigned char>(*at));
        while (isInName(*end) || (isNumber && *end == '\'')) ++end;
        if (end == at) end += *at == ':' && at[1] == ':' ? 2 : 1;
        tokens.emplace_back(at, end - at);
    }
    return tokens;
}

std::vector<std::string> globalTypesOf(const Tokens& tokens) {
    std::vector<std::string> types;
    std::vector<std::string> spaces{""};  // the open named namespaces, each as "outer::inner::"
    // Braces of classes, functions and unnamed namespaces; while one is open, nothing but braces
    // counts.
    int otherBraces = 0;
    for (std::size_t i = 0; i + 2 < tokens.size(); ++i) {
        const std::string_view token = tokens[i];
        if (token[0] == '{') {
            ++otherBraces;
        } else if (token[0] == '}') {
            if (otherBraces > 0)
                --otherBraces;
            else if (spaces.size() > 1)
                spaces.pop_back();
        } else if (otherBraces > 0) {
            continue;
        } else if (token == "namespace" && tokens[i + 1] != "{") {
            // "namespace a::b {" inside x gives "x::a::b::" as one entry, since one brace closes
            // both. An alias ends at its semicolon and opens nothing.
            std::string space = spaces.back();
            while (++i < tokens.size() && tokens[i] != "{" && tokens[i] != ";") space += tokens[i];
            if (i < tokens.size() && tokens[i] == "{") spaces.push_back(space + "::");
        } else if (token == "struct" || token == "class" || token == "union" || token == "enum") {
            const std::string_view name = tokens[i + 1], next = tokens[i + 2];
            const auto end = std::find_if(tokens.begin() + i, tokens.end(),
                                          [](const auto& sign) { return sign == ";" || sign == "{"; });
            // "enum E : int;" has the colon of a definition but meets a semicolon before a brace.
            const bool isOpaqueEnum = next == ":" && end != tokens.end() && *end == ";";
            // In "enum class E {" the word enum takes "class" for the name and finds no match; the
            // word class then adds E, once.
            if (isInName(name[0]) && !isOpaqueEnum && (next == "{" || next == ":" || next == "final"))
                types.push_back(spaces.back() + std::string(name));
        }
    }
    return types;
}

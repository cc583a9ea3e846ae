/*
 * Matches a whole name against a pattern in one loop, without recursion, by remembering only the
 * latest star.
 */
#include "engine/standins/Pattern.h"

namespace {

bool isDigit(char c) { return c >= '0' && c <= '9'; }

}  // namespace

bool fitsPattern(std::string_view pattern, std::string_view name) {
    std::size_t p = 0, n = 0;
    std::size_t star = pattern.npos, retry = 0;
    while (n < name.size()) {
        if (p < pattern.size() && pattern[p] == '*') {
            star = p++;
            retry = n;
        } else if (p < pattern.size() && pattern[p] == '#' && isDigit(name[n])) {
            // Takes the whole run of digits, so "#5" does not fit "15".
            ++p;
            while (n < name.size() && isDigit(name[n])) ++n;
        } else if (p < pattern.size() && (pattern[p] == '?' || pattern[p] == name[n])) {
            ++p, ++n;
        } else if (star != pattern.npos) {
            // On a mismatch the latest star swallows one more character and matching resumes
            // behind it.
            p = star + 1;
            n = ++retry;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of('*', p) == pattern.npos;
}

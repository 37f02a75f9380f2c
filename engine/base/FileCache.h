#pragma once

#include "Files.h"

#include <map>
#include <string>
#include <string_view>

namespace engine {

/// Remembers what was made from files, by name, until the search folders change.
template <class Value>
class FileCache {
public:
    /// The remembered value, or else what `load()` answers. The reference is good until the next call.
    template <class Load>
    const Value& get(std::string_view name, Load load)
    {
        if (m_Generation != Files::generation()) {
            m_Generation = Files::generation();
            m_Values.clear();
        }
        auto found = m_Values.find(name);
        if (found == m_Values.end())
            found = m_Values.emplace(name, load()).first;
        return found->second;
    }

private:
    std::map<std::string, Value, std::less<>> m_Values;
    unsigned m_Generation = 0;
};

} // namespace engine

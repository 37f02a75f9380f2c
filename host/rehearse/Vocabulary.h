#pragma once

// The words that scripts can use. Each is one constant in a file of this folder, and enters itself:
//
//     const Value gold("gold", "the player's gold", [] { return CPlayer::Instance()->getGold(); });

#include "Script.h"

#include <fmt/core.h>

#include <functional>
#include <map>

namespace rehearsal {

template <class Kind, class Function>
class Entry {
public:
    /// `usage` begins with the entry's name and goes on with what follows it in a line.
    Entry(std::string usage, std::string help, Function function)
        : usage(std::move(usage)), help(std::move(help)), function(std::move(function))
    {
        entries()[this->usage.substr(0, this->usage.find(' '))] = this;
    }

    static const std::map<std::string, const Entry*>& all() { return entries(); }

    static const Function& named(const std::string& name)
    {
        const auto found = entries().find(name);
        if (found == entries().end())
            throw Failure("\"" + name + "\" is unknown here; --help lists all words");
        return found->second->function;
    }

    const std::string usage;
    const std::string help;
    const Function function;

private:
    static std::map<std::string, const Entry*>& entries()
    {
        static std::map<std::string, const Entry*> entries;
        return entries;
    }
};

/// What a line can begin with.
using Command = Entry<struct CommandKind, std::function<void(Words&)>>;

/// A tip, pop-up or screen for `open NAME ...`.
using Opener = Entry<struct OpenerKind, std::function<void(Words&)>>;

/// Something for `print`, `expect` and the other conditions. Its function may take the words that follow its name.
class Value : public Entry<Value, std::function<std::string(Words&)>> {
public:
    template <class Read>
    Value(std::string usage, std::string help, Read read)
        : Entry(std::move(usage), std::move(help), [read]([[maybe_unused]] Words& words) {
              if constexpr (std::is_invocable_v<Read, Words&>)
                  return fmt::format("{}", read(words));
              else
                  return fmt::format("{}", read());
          })
    {
    }
};

} // namespace rehearsal

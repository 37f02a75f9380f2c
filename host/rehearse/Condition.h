#pragma once

#include "Script.h"

namespace rehearsal {

struct Finding {
    bool holds;
    std::string instead; ///< what there is to see
};

/// Reads a condition from `words` and looks whether it holds now.
Finding examine(Words& words);

extern const char* const kConditionHelp;

} // namespace rehearsal

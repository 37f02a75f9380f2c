#pragma once

/// Whether a daily task, or the task that the main line has come to, is done and its reward not yet taken.
bool hasTaskToClaim();

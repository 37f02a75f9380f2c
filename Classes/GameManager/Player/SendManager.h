#pragma once

#include "Singleton.h"

enum E_Send_Type { kSendTypeCombo = 1 };

/// Reports a value to the server for those who know nothing of messages.
class CSendManager : public Singleton<CSendManager> {
public:
    /// A combo is only reported when it beats the best so far.
    bool SendToServer(E_Send_Type type, int value);
};

#pragma once

#include "Seam.h"

/// How the rooms that don't know the connection hand it a request.
class SendLink : public Seam<SendLink> {
public:
};

#pragma once

#include "Seam.h"

/// The keeper of the list of middle servers, at which publisher accounts log in.
class MidAddressLink : public Seam<MidAddressLink> {
public:
    /// Whether the list has been downloaded and read.
    virtual bool getCompleteInit() const { return false; }
    virtual void ConnectMidServer() {}
};

#pragma once

// The seams of the start-up and the login.

#include "Seam.h"

#include <cstdint>
#include <string>

class MidAddressEvents : public Seam<MidAddressEvents> {
public:
    /// A middle server has accepted the account.
    virtual void SetRespMidServer(bool) {}
    /// Whether the list of middle servers has been downloaded and read.
    virtual bool getCompleteInit() const { return false; }
    virtual void ConnectMidServer() {}
    virtual bool isRespMidServer() const { return false; }
};

class ModeSelEvents : public Seam<ModeSelEvents> {
public:
    virtual void SetEnterBtnVisible(bool) {}
    /// Each name is followed by a hash sign.
    virtual void addSrvList(const std::string& /*names*/) {}
};

class DownXMLEvents : public Seam<DownXMLEvents> {
public:
    /// The announcement of the server's configuration.
    virtual std::string getGameNotice() const { return {}; }
    virtual std::string getUpdateUrl() const { return {}; }
    /// Connects to a login server and logs the device in.
    virtual void startConnect() {}
};

class CurlResDownEvents : public Seam<CurlResDownEvents> {
public:
    /// Once this is off, later checks for patches go straight on to the login.
    virtual void setUpdateTipShow(bool) {}
};

class InitSelPetEvents : public Seam<InitSelPetEvents> {
public:
    virtual uint8_t getSelIdx() const { return 0; }
};

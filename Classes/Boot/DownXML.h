#pragma once

#include "Login.h"
#include "StartupPages.h"
#include "boot_events.h"

/// Every login and every return after a lost connection begins here: fetches the chosen server's configuration, stops
/// for maintenance or a new version, has the patches checked, and then logs the device in.
class CDownXML : public CLogin, public DownXMLEvents {
public:
    static CDownXML* create() { return engine::makeWithInit<CDownXML>(); }
    /// Showing starts all of it anew.
    void setUpdate(bool show, unsigned) override;
    void startConnect() override;

    const St_GameInfo* getGameInfo() const { return &m_Info; }
    std::string getGameNotice() const override { return m_Info.notice; }
    std::string getUpdateUrl() const override { return m_Info.update_url; }

private:
    void downXML();
    void onHttpRequestCompleted(const engine::HttpResponse& response);
    void noteFailure();
    void _checkMaintain();
    void _checkVersion();
    /// One attempt to connect to a login server.
    bool _getIp() const;

    St_GameInfo m_Info;
    engine::Http::RequestId m_Request = 0;
    int m_SilentRepeats = 0;
};

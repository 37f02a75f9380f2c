#pragma once

#include "Singleton.h"
#include "StartupPages.h"
#include "boot_events.h"

/// The login with a publisher's account. It needs the list of middle servers, which is fetched at every start, and the
/// host's login record; whichever comes second starts the connection.
class CMidAddressManager : public Singleton<CMidAddressManager>, public MidAddressEvents {
public:
    ~CMidAddressManager() override { engine::Http::cancel(m_Request); }

    /// Asks for the list.
    void Init();
    size_t getMidListNums() const { return m_Servers.size(); }
    bool getCompleteInit() const override { return m_Complete; }

    /// Logs the account in at one of the servers. Without any it asks for the list again.
    void ConnectMidServer() override;
    void SetRespMidServer(bool accepted) override { m_Accepted = accepted; }
    bool isRespMidServer() const override { return m_Accepted; }

private:
    void _complete_Init(const engine::HttpResponse& response);
    void askAgainLater();

    std::vector<ServerAddress> m_Servers;
    engine::Http::RequestId m_Request = 0;
    float m_RetrySeconds = 1;
    bool m_Complete = false;
    bool m_Accepted = false;
};

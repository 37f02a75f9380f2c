#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

enum E_Address_Id : uint8_t {
    kAddressServerConfig = 1,
    kAddressCashShop = 2,
    kAddressSecondList = 3,
    kAddressMidServers = 4,
};

/// Where the game's HTTP servers are: read from Config.xml, and in part replaced by what the middle server sends.
/// An address may hold alternatives, each ended by "#". A part of `CGameManager`.
class AddressTable {
public:
    /// Numbered from 1.
    using Pieces = std::map<unsigned, std::string>;

    bool _initAddress();

    /// Empty when unknown. Only the low byte of an id counts.
    std::string getAddressInfo(unsigned id) const;
    void setAddressInfo(unsigned id, std::string_view address);

    /// Which alternative the player has chosen.
    void setUrlid(unsigned index) { m_Urlid = index; }
    /// That alternative of an address; empty when there is none.
    std::string getChosenAddress(unsigned id) const;

    /// Stores every piece that a separator ends; what follows the last one is dropped.
    static void getShearURL(std::string_view text, char separator, Pieces& pieces);

private:
    std::map<uint8_t, std::string> m_Addresses;
    unsigned m_Urlid = 1;
};

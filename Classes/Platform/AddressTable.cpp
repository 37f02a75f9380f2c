/*
 * Keeps the server addresses by id and picks the chosen alternative out of an address that holds
 * several.
 */
#include "AddressTable.h"

#include "Log.h"
#include "Utilities.h"
#include "Xml.h"

bool AddressTable::_initAddress()
{
    engine::logInfo("InitAddress");
    const auto document = engine::XmlDocument::load("Config.xml");
    for (const engine::XmlElement entry : document.root().children())
        setAddressInfo(entry.getInt("id"), entry.getString("file"));
    return true;
}

std::string AddressTable::getAddressInfo(unsigned id) const
{
    const auto found = m_Addresses.find(static_cast<uint8_t>(id));
    return found == m_Addresses.end() ? std::string() : found->second;
}

void AddressTable::setAddressInfo(unsigned id, std::string_view address)
{
    // A later address for the same id replaces the earlier one; id 257 is the same as id 1.
    m_Addresses[static_cast<uint8_t>(id)] = address;
}

std::string AddressTable::getChosenAddress(unsigned id) const
{
    Pieces pieces;
    getShearURL(getAddressInfo(id), '#', pieces);
    return pieces[m_Urlid];
}

void AddressTable::getShearURL(std::string_view text, char separator, Pieces& pieces)
{
    std::vector<std::string> all;
    GetSubStr(text, separator, all);
    // Of three parts, the first two are stored as 1 and 2. A text that yields one part stores
    // nothing.
    for (unsigned number = 1; number < all.size(); ++number)
        pieces[number] = all[number - 1];
}

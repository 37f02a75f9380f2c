/*
 * Loads two settings files into memory, so that the getters need no file access. ValueReader
 * writes the numbers of game.xml straight into the fields that readSettings passes to it, and
 * gathers the names of elements that hold too few. The cards of monthcard.xml go into a map keyed
 * by their type. Neither step depends on the other, and init returns true whatever they find, so a
 * missing value shows up in what the getters return, not as a failed start.
 */
#include "GameXML.h"

#include "Log.h"
#include "Numbers.h"
#include "Utilities.h"
#include "Xml.h"

using engine::XmlDocument;
using engine::XmlElement;

namespace {

/// Reads the elements of game.xml into fields, and remembers which ones fell short.
class ValueReader {
public:
    explicit ValueReader(XmlElement root) : m_Root(root) {}

    /// The element holds a number for each field, with commas between them.
    template <class... Fields>
    void operator()(const char* group, const char* name, Fields&... fields)
    {
        std::vector<std::string> numbers;
        // A group may occur more than once under the root, so each of them is searched for the
        // element.
        for (const XmlElement candidate : m_Root.children(group)) {
            if (candidate.child(name))
                GetSubStr(candidate.child(name).text(), ',', numbers);
        }
        if (numbers.size() < sizeof...(fields))
            m_Lacking += fmt::format(" {}/{}", group, name);
        // Pads with empty texts or drops surplus numbers, so that the fold below finds exactly one
        // text for each field, taken from left to right. Given "5,6,7" for the five fields of
        // DevourHero, the first three become 5, 6 and 7, the last two are read from empty texts,
        // and the element is noted as lacking.
        numbers.resize(sizeof...(fields));
        auto number = numbers.begin();
        ((fields = static_cast<Fields>(engine::leadingInteger(*number++))), ...);
    }

    const std::string& lacking() const { return m_Lacking; }

private:
    XmlElement m_Root;
    std::string m_Lacking;
};

void readSettings(ValueReader& read, St_GameXML& to)
{
    read("Credit_Consume", "HeroCreateOnce", to.TwistedDiaOnce);
    read("Credit_Consume", "HeroCreateMul", to.TwistedDiaMul);
    read("Credit_Consume", "HeroUnlockGrid", to.UnlockGrid);
    read("Credit_Consume", "DungeonLeaderShip", to.DungeonLeaderShip);
    read("Credit_Consume", "ResetDailyTask", to.ResetDailyTask);
    read("Credit_Consume", "FinishTask", to.FinishTask);
    read("Credit_Consume", "RefreshAid", to.RefreshAid);
    read("Credit_Consume", "FosterHero", to.FosterHero);

    auto& devour = to.DevourHero;
    read("Gold_Consume", "DevourHero", devour[0], devour[1], devour[2], devour[3], devour[4]);
    read("Gold_Consume", "FosterHero", to.FosterHeroGold);

    read("FriendShip_Consume", "HeroCreateOnce", to.TwistedFreOnce);
    read("FriendShip_Consume", "HeroCreateMul", to.TwistedFreMul);
    read("FriendShip_Consume", "Aid_Friend", to.AidFriend);
    read("FriendShip_Consume", "Aid_UnFriend", to.UnAidFriend);

    read("Other", "HeroFosterItem", to.HeroFosterItemID, to.HeroFosterItem);
    read("Other", "EliteDungeonPlayTimes", to.EliteDungeonPlayTimes);
    read("Other", "ClimbTowerReset", to.ClimbTowerReset);
    read("Other", "ClimbTowerResetFree", to.ClimbTowerResetFree);
    read("Other", "ClimbTowerResetTimes", to.ClimbTowerResetTimes);
    read("Other", "ClimbTowerPlayTimes", to.ClimbTowerPlayTimes);
    read("Other", "ClimbTowerBuyPlayTimes", to.ClimbTowerBuyPlayTimes);
    read("Other", "WorldBossBuyPlayTimes", to.WorldBossBuyPlayTimes);
}

} // namespace

bool CGameXML::init()
{
    _initGameXML();
    _initMonthCard();
    return true;
}

const St_MonthCard* CGameXML::getMonthCardInfo(uint8_t type) const
{
    const auto found = m_MonthCards.find(type);
    return found == m_MonthCards.end() ? nullptr : &found->second;
}

void CGameXML::_initGameXML()
{
    engine::logInfo("CGameXML::init");
    const auto document = XmlDocument::load("game.xml");
    ValueReader reader(document.root());
    readSettings(reader, m_Settings);
    // Without a document every element would count as lacking, so the list is reported only for a
    // file that was loaded.
    if (document && !reader.lacking().empty())
        engine::logProblem("game.xml lacks numbers for{}", reader.lacking());
}

void CGameXML::_initMonthCard()
{
    engine::logInfo("MonthCard::init");
    const auto document = XmlDocument::load("monthcard.xml");
    for (const XmlElement entry : document.root().children()) {
        const St_MonthCard card{.Type = static_cast<uint8_t>(entry.getInt("Type")),
                                .NameID = static_cast<uint16_t>(entry.getInt("NameID")),
                                .Credit = entry.getInt("Credit"),
                                .Days = static_cast<uint16_t>(entry.getInt("Days"))};
        // Of two entries with the same type, the later one wins.
        m_MonthCards[card.Type] = card;
    }
}

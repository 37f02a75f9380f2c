/*
 * Fills a bubble with the icon, name, type plate and description of an item or a hero, and places
 * it near a given point. Heroes have no description of their own here: it comes from the item that
 * shares the hero's id as its NameID. An id missing from the tables is logged and reported as
 * false.
 */
#include "ItemResume.h"

#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// The item that stands for a hero, or null.
const T_ItemInfo* fragmentOf(uint16_t hero)
{
    // The search runs to the end, so the last of several matching items counts.
    const T_ItemInfo* last = nullptr;
    for (const T_ItemInfo& item : CStaticDB::Instance()->getItemInfos())
        if (item.NameID == hero)
            last = &item;
    return last;
}

/// Where, along one axis, something begins that opens from a point towards the middle and stays within `room`.
float openingFrom(float point, float length, float room)
{
    // With a length of 300 in a room of 640, point 100 gives 100 and point 500 gives 200. A length
    // of 400 at point 310 would reach 710, so the beginning is pulled back to 240. Something
    // longer than the room begins at 0.
    const float begin = point <= room / 2 ? point : point - length;
    return std::max(0.f, std::min(begin, room - length));
}

} // namespace

bool ItemResume::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    // The anchor is the lower left corner because placeFrame works out where that corner goes.
    const auto frame = Page(this).picture({}, "new_ui/ItemResumeFrame.png").anchor({0, 0});
    m_Frame = frame;
    frame.picture({62, 228}, "new_ui/ActiveAwardItemBG.png").scale(0.8f);
    m_Icon = frame.picture({62, 228}).scale(0.8f);
    m_Plate = frame.picture({116, 206}).anchor({0, 0.5f});
    frame.picture({80, 158}, "new_ui/ItemDescribe.png");
    m_Name = frame.text({116, 246}, 41).anchor({0, 0.5f}).fit(294);
    m_Description = frame.text({217, 80}, 35, "", {386, 110}, Align::TopLeft);
    return true;
}

bool ItemResume::setResumeFrame(E_Resume_Kind kind, uint16_t id, Vec2 position)
{
    // Happens before the lookup, so the bubble has moved even when the result is false.
    placeFrame(position);
    if (kind == kResumeItem ? showItem(id) : showHero(id))
        return true;
    logProblem("there is no {} {} to tell of", kind == kResumeItem ? "item" : "hero", id);
    return false;
}

bool ItemResume::showItem(uint16_t id)
{
    const T_ItemInfo* item = CStaticDB::Instance()->getItemInfo(id);
    if (!item)
        return false;
    SetItemIcon(m_Icon, id);
    m_Name->setString(textOf(item->NameID));
    describe(item);
    return true;
}

bool ItemResume::showHero(uint16_t id)
{
    const T_HeroInfo* hero = CStaticDB::Instance()->getHeroInfo(id);
    if (!hero)
        return false;
    SetHeroIcon(m_Icon, id);
    m_Name->setString(textOf(hero->NameID));
    // May pass null for a hero without such an item; the bubble then shows just the icon and the
    // name.
    describe(fragmentOf(id));
    return true;
}

void ItemResume::describe(const T_ItemInfo* item)
{
    // The test for null comes first and guards item->Type. The plate also stays hidden when
    // setPicture reports failure.
    m_Plate->setVisible(item && m_Plate->setPicture(fmt::format("new_ui/ItemBagitemName_{}.png", item->Type)));
    m_Description->setString(item ? textOf(item->ResumeID) : "");
}

void ItemResume::placeFrame(Vec2 position)
{
    const Size size = m_Frame->contentSize();
    const float margin = CZRResolution::Instance()->getXRadiusOffest(); // which the screen mask covers
    // The horizontal place is worked out without the margin, which is then added back, so the
    // bubble stays within the design width.
    m_Frame->setPosition({margin + openingFrom(position.x - margin, size.width, kDesignSize.width),
                          openingFrom(position.y, size.height, director().windowSize().height)});
}

/*
 * Every change goes through `setCount`, which `init` calls with 0, so a new badge starts out
 * hidden.
 */
#include "CountBadge.h"

#include "Page.h"

bool CountBadge::init()
{
    const Page page(this);
    page.picture({}, kRedDot);
    m_Number = page.text({1, 0}, 34).fit(24);
    setCount(0);
    return true;
}

void CountBadge::setCount(int count)
{
    setVisible(count > 0);
    m_Number->setString(count < 100 ? std::to_string(count) : "N");
}

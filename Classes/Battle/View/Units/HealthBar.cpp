/*
 * Stacks two progress bars over a background; the red one lags behind the other during a flash, so
 * the gap shows the loss.
 */
#include "HealthBar.h"

#include "Toolkit.h"

HealthBar* HealthBar::create(std::string_view picture)
{
    auto* health = make<HealthBar>();
    health->setCascadeOpacity(true);

    const Page page(health);
    page.picture({}, "MonsterHp_Bg.png");
    health->m_RedBar = page.bar({}, "MonsterHp_RedPrg.png");
    health->m_Bar = page.bar({}, picture);
    return health;
}

void HealthBar::setPercentage(float percentage)
{
    for (ProgressBar* bar : {m_Bar, m_RedBar}) {
        bar->stopAllActions();
        bar->setPercentage(percentage);
    }
}

void HealthBar::flash(float percentage, float leastSeconds)
{
    const Action catchUp = call([=, this] { rollTo(*m_RedBar, percentage, leastSeconds); });
    stopAllActions();
    m_RedBar->stopAllActions();
    // Starts from transparent only when hidden, so a hit during a running flash doesn't make the
    // bar blink out.
    if (!isVisible())
        setOpacity(0);
    setVisible(true);
    run(sequence(fadeIn(0.3f), delay(0.5f), catchUp, delay(0.5f), fadeOut(0.3f), hide()));
    rollTo(*m_Bar, percentage, leastSeconds);
}

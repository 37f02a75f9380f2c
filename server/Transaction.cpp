/*
 * Makes work on several sessions take effect as a whole or not at all. Joining copies a session's
 * state, `commit` saves the accounts and then hands out the messages waiting in the outboxes, and
 * the destructor puts the copies back unless that succeeded.
 */
#include "Transaction.h"

namespace server {

Transaction::Transaction(Session& first) : m_Realm(first.realm)
{
    join(first);
}

Transaction::~Transaction()
{
    for (auto& [session, before] : m_Members) {
        if (!m_Committed)
            static_cast<Sitting&>(*session) = std::move(before);
        session->m_Outbox.clear();
        session->m_Transaction = nullptr;
    }
}

Session* Transaction::join(Session& session)
{
    // The copy is what a rollback restores, so a session must join before it is changed.
    m_Members.push_back({&session, session});
    session.m_Transaction = this;
    return &session;
}

Session* Transaction::sessionOf(int64_t userId)
{
    // Joining twice would copy a state that is already changed.
    for (const Member& member : m_Members)
        if (member.session->account.userId == userId)
            return member.session;
    if (m_Realm.playing.contains(userId))
        return join(*m_Realm.playing.at(userId));

    std::optional<Account> account = m_Realm.accounts.find(userId);
    return account ? join(m_Absent.emplace_back(m_Realm, std::move(*account), [](MessageBytes) {})) : nullptr;
}

bool Transaction::commit(Session::Saving saving)
{
    bool sendsAnything = false;
    for (const Member& member : m_Members) {
        // Has to run for all members before the decision to save, as it may fill an outbox.
        member.session->pushChanges();
        sendsAnything |= !member.session->m_Outbox.empty();
    }

    const bool saves = saving == Session::Saving::IfAnythingIsSent ? sendsAnything : saving == Session::Saving::Always;
    m_Committed = !saves || save();
    if (m_Committed)
        for (const Member& member : m_Members)
            for (MessageBytes& message : member.session->m_Outbox)
                member.session->m_Client(std::move(message));
    return m_Committed;
}

bool Transaction::save()
{
    std::vector<const Account*> accounts;
    for (const Member& member : m_Members)
        accounts.push_back(&member.session->account);
    return !m_Realm.options.mischief.diskFull && m_Realm.accounts.save(accounts);
}

} // namespace server

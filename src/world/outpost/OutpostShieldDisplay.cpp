#include "world/outpost/OutpostShieldDisplay.h"

#include "core/widget/OptionalParts.h"
#include "world/Outpost.h"
#include "world/outpost/OutpostStatus.h"

void OutpostShieldDisplay::SetOutpost(const std::shared_ptr<Outpost>& p_outpost)
{
    _outpost = p_outpost;
    UpdateDisplay();
}

void OutpostShieldDisplay::UpdateDisplay()
{
    // Keeps the last text when nothing protects the outpost any more.
    if (const std::string status = _outpost ? OutpostStatus(*_outpost, StatusOrder::RetryFirst) : ""; !status.empty())
        OptionalParts::Write(m_text, status);
}

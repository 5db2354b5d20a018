/*
 * Holds the function that makes the desk. Calling it while it is empty throws
 * std::bad_function_call, hence the need for SetOwn first.
 */
#include "engine/platform/SupportDesk.h"

#include <utility>

namespace
{
std::function<std::shared_ptr<SupportDesk>()> s_makeDesk;
} // namespace

std::shared_ptr<SupportDesk> SupportDesk::MakeOwn()
{
    return s_makeDesk();
}

void SupportDesk::SetOwn(std::function<std::shared_ptr<SupportDesk>()> p_make)
{
    s_makeDesk = std::move(p_make);
}

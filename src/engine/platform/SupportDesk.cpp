#include "engine/platform/SupportDesk.h"

#include <utility>

namespace
{
std::shared_ptr<SupportDesk> s_desk;
std::function<std::shared_ptr<SupportDesk>()> s_makeDesk;
} // namespace

SupportDesk& SupportDesk::Current()
{
    if (!s_desk)
        s_desk = s_makeDesk();
    return *s_desk;
}

void SupportDesk::Use(std::shared_ptr<SupportDesk> p_desk)
{
    s_desk = std::move(p_desk);
}

void SupportDesk::SetOwn(std::function<std::shared_ptr<SupportDesk>()> p_make)
{
    s_makeDesk = std::move(p_make);
}

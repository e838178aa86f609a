/*
 * Lists the debug pages; the end of a subscription blanks its entry, which IsEmpty later sweeps
 * out.
 */
#include "Engine/Container/GuiPages.hpp"

#include <algorithm>
#include <memory>
#include <vector>

namespace Corvanne {

namespace {

using Page = std::shared_ptr<IGuiRenderable*>; // to null once it has gone

std::vector<Page>& Pages()
{
    static std::vector<Page> pages;
    return pages;
}

} // namespace

Subscription GuiPages::Add(IGuiRenderable& page)
{
    auto entry = std::make_shared<IGuiRenderable*>(&page);
    Pages().push_back(entry);
    return Subscription([entry] { *entry = nullptr; });
}

bool GuiPages::IsEmpty()
{
    std::erase_if(Pages(), [](auto& page) { return !*page; });
    return Pages().empty();
}

void GuiPages::Each(const std::function<void(IGuiRenderable&)>& call)
{
    // Walks a copy, so Add cannot disturb it. The copy shares the entries, so a page that ends
    // meanwhile is skipped.
    for (auto pages = Pages(); auto& page : pages)
        if (*page)
            call(**page);
}

} // namespace Corvanne

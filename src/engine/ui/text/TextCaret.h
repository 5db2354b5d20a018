#pragma once
// Draws the caret and the selection over an edited text. InputField makes it and fills it in.
#include "engine/ui/Graphic.h"

#include <optional>
#include <vector>

class TextCaret : public Graphic
{
public:
    std::optional<Rect> m_caret;
    std::vector<Rect> m_selection; ///< one for each line with selected letters

    void RebuildMesh(UiMesh& p_mesh, float p_scale) override;
    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(TextCaret, (Graphic), (), (), ())
};

#pragma once
// An offscreen window for tests that write pictures, opened before the game starts. The environment variable SCREEN sets its size, for
// example "2340x1080", and PICTURES the folder.
#include "engine/render/Graphics.h"

#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <string>

class PictureWindow
{
protected:
    explicit PictureWindow(const glm::ivec2& p_size = {1280, 720}) : m_size(p_size)
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        std::sscanf(getenv("SCREEN") ? getenv("SCREEN") : "", "%dx%d", &m_size.x, &m_size.y);
        Graphics::Open("Pictures", m_size.x, m_size.y);
    }
    void Shoot(const std::string& p_name) const
    {
        Graphics::DrawFrame();
        Graphics::DrawFrame(); // in the first frame, pictures may still be added to the atlas
        const std::string folder = getenv("PICTURES") ? getenv("PICTURES") : testing::TempDir();
        EXPECT_TRUE(Graphics::SavePicture(fmt::format("{}/{}-{}x{}.png", folder, p_name, m_size.x, m_size.y)));
    }

    glm::ivec2 m_size;
};

#pragma once
/// Draws the depth of meshes on all cores of the processor. Where there is no graphics card, the driver does most of
/// that work on one core, and takes ten times as long.

#include <span>
#include <vector>

#include "engine/draw/DrawList.h"

namespace harvale {

class DepthRaster {
public:
    /// A square picture whose outermost `border` pixels stay empty.
    DepthRaster(int size, int border) : size(size), border(border) {}

    /// Draws the sides that look away from a viewer without perspective; `worldToClip` is the viewer's. Returns the
    /// nearest depth of each pixel, rows from the bottom up; 65535 where there is none. It is large: don't keep it.
    std::vector<uint16_t> Draw(std::span<const DrawItem> items, const Mat4& worldToClip);

private:
    /// Some triangles of one item, for one core at a time.
    struct Job {
        const Mesh* mesh;
        size_t firstIndex, endIndex;
        Mat4 toPixels;
        bool isMirrored;
    };
    void MakeJobs(std::span<const DrawItem> items, const Mat4& worldToClip);
    void DoJob(const Job& job);
    void DrawTriangle(Vec3 a, Vec3 b, Vec3 c);

    const int size, border;
    std::vector<uint16_t> depths;
    std::vector<Job> jobs;
};

}  // namespace harvale

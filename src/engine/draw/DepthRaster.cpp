#include "engine/draw/DepthRaster.h"

#include <atomic>
#include <glm/gtc/matrix_transform.hpp>
#include <thread>

namespace harvale {

namespace {

constexpr size_t CORNERS_OF_A_JOB = 6000;
constexpr float FARTHEST = 65535;

/// Runs the work on all cores, this one included, and returns when all are done.
template <class Work>
void OnAllCores(const Work& work) {
    std::vector<std::jthread> others;
    const unsigned cores = std::clamp(std::thread::hardware_concurrency(), 1U, 16U);
    for (unsigned i = 1; i < cores; ++i) others.emplace_back(work);
    work();
}

void KeepNearest(uint16_t& stored, uint16_t depth) {
    const std::atomic_ref<uint16_t> pixel(stored);
    uint16_t known = pixel.load(std::memory_order_relaxed);
    while (depth < known && !pixel.compare_exchange_weak(known, depth, std::memory_order_relaxed)) continue;
}

}  // namespace

void DepthRaster::Draw(std::span<const DrawItem> items, const Mat4& worldToClip) {
    std::fill(depths.begin(), depths.end(), uint16_t(FARTHEST));
    MakeJobs(items, worldToClip);
    std::atomic<size_t> next = 0;
    OnAllCores([&] {
        for (size_t i = next++; i < jobs.size(); i = next++) DoJob(jobs[i]);
    });
}

void DepthRaster::MakeJobs(std::span<const DrawItem> items, const Mat4& worldToClip) {
    jobs.clear();
    const Vec3 half(float(size) / 2, float(size) / 2, FARTHEST / 2);
    const Mat4 clipToPixels = glm::translate(glm::scale(Mat4(1), half), Vec3(1));
    for (const DrawItem& item : items) {
        const size_t count = item.mesh->Indices().size();
        const Mat4 toPixels = clipToPixels * worldToClip * item.toWorld;
        const bool isMirrored = glm::determinant(glm::mat3(item.toWorld)) < 0;
        for (size_t first = 0; first < count; first += CORNERS_OF_A_JOB) {
            jobs.push_back({item.mesh, first, std::min(first + CORNERS_OF_A_JOB, count), toPixels, isMirrored});
        }
    }
}

void DepthRaster::DoJob(const Job& job) {
    const std::vector<MeshVertex>& vertices = job.mesh->Vertices();
    const std::vector<uint32_t>& indices = job.mesh->Indices();
    const auto pixelOf = [&](size_t index) {
        const Vec3 p = vertices[indices[index]].position;
        return Vec3(job.toPixels[0]) * p.x + Vec3(job.toPixels[1]) * p.y + Vec3(job.toPixels[2]) * p.z +
               Vec3(job.toPixels[3]);
    };
    for (size_t i = job.firstIndex; i + 2 < job.endIndex; i += 3) {
        // In this order the corners of a side that looks away run counter-clockwise.
        DrawTriangle(pixelOf(i), pixelOf(i + (job.isMirrored ? 1 : 2)), pixelOf(i + (job.isMirrored ? 2 : 1)));
    }
}

void DepthRaster::DrawTriangle(Vec3 a, Vec3 b, Vec3 c) {
    const Vec3 ab = b - a, ac = c - a;
    const float area = ab.x * ac.y - ab.y * ac.x;
    if (area <= 0) return;
    // Pixels whose middle lies in the triangle are drawn.
    const int left = std::max(border, int(std::ceil(std::min({a.x, b.x, c.x}) - 0.5F)));
    const int right = std::min(size - border, int(std::floor(std::max({a.x, b.x, c.x}) + 0.5F)));
    const int low = std::max(border, int(std::ceil(std::min({a.y, b.y, c.y}) - 0.5F)));
    const int high = std::min(size - border, int(std::floor(std::max({a.y, b.y, c.y}) + 0.5F)));
    // How much of ab and of ac leads to the pixel; the rest belongs to a.
    const Vec2 stepB = Vec2(ac.y, -ac.x) / area, stepC = Vec2(-ab.y, ab.x) / area;
    for (int y = low; y < high; ++y) {
        const Vec2 start = Vec2(float(left) + 0.5F, float(y) + 0.5F) - Vec2(a);
        float shareB = glm::dot(stepB, start), shareC = glm::dot(stepC, start);
        for (int x = left; x < right; ++x, shareB += stepB.x, shareC += stepC.x) {
            if (shareB < 0 || shareC < 0 || shareB + shareC > 1) continue;
            const float depth = std::clamp(a.z + ab.z * shareB + ac.z * shareC, 0.0F, FARTHEST - 1);
            KeepNearest(depths[size_t(y) * size + x], uint16_t(depth));
        }
    }
}

}  // namespace harvale

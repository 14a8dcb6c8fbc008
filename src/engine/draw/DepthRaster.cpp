#include "engine/draw/DepthRaster.h"

#include <atomic>
#include <cassert>
#include <glm/gtc/matrix_transform.hpp>
#include <thread>

namespace harvale {

namespace {

constexpr size_t cornersOfAJob = 6000;
constexpr float farthestDepth = 65535;

/// Runs the work on all cores, but at most 16, this one included, and returns when all are done.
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

/// The first pixel whose middle lies at or behind a place.
int FirstMiddle(float place) {
    const float first = std::clamp(place - 0.5F, -1.0F, 1e6F);
    return int(first) + (first > float(int(first)));
}

/// Narrows a row to where a linear edge function is >= 0.
struct Limit {
    float inverse;
    explicit Limit(float step) : inverse(step == 0 ? 0 : -1 / step) {}

    void Narrow(float atStart, float& from, float& to) const {
        if (inverse < 0)
            from = std::max(from, atStart * inverse);
        else if (inverse > 0)
            to = std::min(to, atStart * inverse);
        else if (atStart < 0)
            to = -1;
    }
};

/// False for huge, infinite and NaN coordinates.
bool CanBeShown(const Bounds& pixels) {
    constexpr float farthest = 1e7F;
    const Vec3 reach = glm::max(glm::abs(pixels.min), glm::abs(pixels.max));
    return reach.x < farthest && reach.y < farthest && reach.z < farthest;
}

}  // namespace

DepthRaster::DepthRaster(int size, int border)
    : size(size),
      border(border),
      depths(size_t(size) * size, uint16_t(farthestDepth)),
      isCovered(size_t(size / TILE) * (size / TILE)),
      isChanged(isCovered) {
    assert(size % TILE == 0);
}

void DepthRaster::Draw(std::span<const DrawItem> items, const Mat4& worldToClip) {
    std::fill(depths.begin(), depths.end(), uint16_t(farthestDepth));
    covered.clear();
    isCovered.assign(isCovered.size(), false);
    isChanged.assign(isChanged.size(), false);
    MakeJobs(items, worldToClip);
    std::atomic<size_t> next = 0;
    OnAllCores([&] {
        for (size_t i = next++; i < jobs.size(); i = next++) DoJob(jobs[i]);
    });
}

void DepthRaster::DrawOver(std::span<const DrawItem> items, const Mat4& worldToClip) {
    Uncover();
    MakeJobs(items, worldToClip);
    for (const Job& job : jobs) Cover(Transformed(job.mesh->Box(), job.toPixels));
    for (const Job& job : jobs) DoJob(job);
}

void DepthRaster::Uncover() {
    for (const Tile& tile : covered) {
        for (int y = 0; y < TILE; ++y) {
            std::copy_n(&tile.depths[size_t(y) * TILE], TILE, &depths[size_t(tile.y + y) * size + tile.x]);
        }
        isCovered[NumberOf(tile.x, tile.y)] = false;
        isChanged[NumberOf(tile.x, tile.y)] = true;
    }
    covered.clear();
}

void DepthRaster::Cover(const Bounds& pixels) {
    const auto tileOf = [this](float place) { return int(std::clamp(place, 0.0F, float(size - 1))) / TILE * TILE; };
    for (int y = tileOf(pixels.min.y); y <= tileOf(pixels.max.y); y += TILE) {
        for (int x = tileOf(pixels.min.x); x <= tileOf(pixels.max.x); x += TILE) {
            const size_t number = NumberOf(x, y);
            if (isCovered[number]) continue;
            isCovered[number] = isChanged[number] = true;
            covered.emplace_back().x = x;
            covered.back().y = y;
            Read(covered.back());
        }
    }
}

void DepthRaster::Read(Tile& tile) const {
    for (int y = 0; y < TILE; ++y) {
        std::copy_n(&depths[size_t(tile.y + y) * size + tile.x], TILE, &tile.depths[size_t(y) * TILE]);
    }
}

void DepthRaster::ForEachChangedTile(const std::function<void(const Tile&)>& take) {
    for (int y = 0; y < size; y += TILE) {
        for (int x = 0; x < size; x += TILE) {
            if (!isChanged[NumberOf(x, y)]) continue;
            isChanged[NumberOf(x, y)] = false;
            changed.x = x, changed.y = y;
            Read(changed);
            take(changed);
        }
    }
}

void DepthRaster::MakeJobs(std::span<const DrawItem> items, const Mat4& worldToClip) {
    jobs.clear();
    const Vec3 half(float(size) / 2, float(size) / 2, farthestDepth / 2);
    const Mat4 clipToPixels = glm::translate(glm::scale(Mat4(1), half), Vec3(1));
    for (const DrawItem& item : items) {
        const size_t count = item.mesh->Indices().size();
        const Mat4 toPixels = clipToPixels * worldToClip * item.toWorld;
        if (!CanBeShown(Transformed(item.mesh->Box(), toPixels))) continue;
        const bool isMirrored = glm::determinant(glm::mat3(item.toWorld)) < 0;
        for (size_t first = 0; first < count; first += cornersOfAJob) {
            jobs.push_back({item.mesh, first, std::min(first + cornersOfAJob, count), toPixels, isMirrored});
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
        // Swapped unless mirrored, so that back faces run counter-clockwise and are drawn.
        DrawTriangle(pixelOf(i), pixelOf(i + (job.isMirrored ? 1 : 2)), pixelOf(i + (job.isMirrored ? 2 : 1)));
    }
}

void DepthRaster::DrawTriangle(Vec3 a, Vec3 b, Vec3 c) {
    const Vec3 ab = b - a, ac = c - a;
    const float area = ab.x * ac.y - ab.y * ac.x;
    if (area <= 0) return;
    const int low = std::max(border, FirstMiddle(std::min({a.y, b.y, c.y})));
    const int high = std::min(size - border, FirstMiddle(std::max({a.y, b.y, c.y})));
    const int left = std::max(border, FirstMiddle(std::min({a.x, b.x, c.x})));
    const int right = std::min(size - border, FirstMiddle(std::max({a.x, b.x, c.x})));
    if (low >= high || left >= right) return;
    // Barycentric coordinates: the shares of b and c, and the rest for a. Inside the triangle none is below 0.
    const Vec2 stepB = Vec2(ac.y, -ac.x) / area, stepC = Vec2(-ab.y, ab.x) / area;
    const Limit limitB(stepB.x), limitC(stepC.x), limitA(-stepB.x - stepC.x);
    const float depthStep = ab.z * stepB.x + ac.z * stepC.x;
    for (int y = low; y < high; ++y) {
        const Vec2 start = Vec2(0.5F, float(y) + 0.5F) - Vec2(a);
        const float shareB = glm::dot(stepB, start), shareC = glm::dot(stepC, start);
        float from = float(left), to = float(right) - 1;
        limitB.Narrow(shareB, from, to);
        limitC.Narrow(shareC, from, to);
        limitA.Narrow(1 - shareB - shareC, from, to);
        if (from > to) continue;  // `from` may be too large for an int
        const float depth = a.z + ab.z * shareB + ac.z * shareC;
        uint16_t* row = &depths[size_t(y) * size];
        for (int x = int(std::ceil(from)); float(x) <= to; ++x) {
            KeepNearest(row[x], uint16_t(std::clamp(depth + depthStep * float(x), 0.0F, farthestDepth - 1)));
        }
    }
}

}  // namespace harvale

// Draws a farm of the game's own models and tells what a frame costs:
// farm_view [--frames N] [--redraw-shadows] [--samples N] [--size WxH] [--title] [PICTURE.png]

#include <fmt/format.h>
#include <time.h>

#include <algorithm>
#include <chrono>
#include <glm/gtc/matrix_transform.hpp>
#include <random>

#include "engine/draw/ModelLibrary.h"
#include "engine/draw/WorldRenderer.h"

using namespace harvale;

namespace {

/// Places are given as on a map whose x grows towards the right of someone who looks at the farm from the front.
Mat4 Place(float x, float z, float turn = 0, float scale = 1) {
    // Mirroring x also reverses the sense of a turn, so the angle is negated as well. Place(9,
    // -10) stands at x = -9. The model is scaled and turned about its own origin before it is
    // moved.
    const Mat4 place = glm::translate(Mat4(1), Vec3(-x, 0, z));
    return glm::scale(glm::rotate(place, glm::radians(-turn), Vec3(0, 1, 0)), Vec3(scale));
}

// Holds the models and the list of what to draw. The items point to the meshes and materials in
// here, so a farm must not be copied or moved once it is built. The fixed seed repeats the same
// farm in every run; all random values come from one sequence, so an added call to `Random`
// changes whatever is placed after it.
struct Farm {
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    Material plain, crops{.swayDegrees = 2};
    std::vector<DrawItem> items;
    std::vector<std::shared_ptr<const Model>> kept;
    Mesh ground, scenery;
    std::mt19937 random{7};

    float Random(float from, float to) { return std::uniform_real_distribution(from, to)(random); }

    // `kept` owns a share of each model, which keeps the bare mesh pointers in `items` valid. A
    // name asked for twice is simply kept twice.
    const Model& Get(const char* name) {
        kept.push_back(library.Find(name));
        return *kept.back();
    }
    void Stand(const char* name, Mat4 place, bool isCrop = false) {
        items.push_back({.mesh = Get(name).whole.get(),
                         .material = isCrop ? &crops : &plain,
                         .toWorld = place,
                         .castsShadow = true,
                         .standsStill = true});
    }
    /// Body and parts by themselves, as an animated model is drawn.
    void Walk(const char* name, Mat4 place) {
        // Each part becomes an item of its own, moved to its pivot. None of them is marked as
        // still, unlike what `Stand` adds. The radius is half the longer side of the footprint, in
        // the model's own units: 0.6 by 1.4 gives 0.7.
        const Model& model = Get(name);
        const float radius = std::max(model.Box().Size().x, model.Box().Size().z) * 0.5F;
        items.push_back({.mesh = model.body.get(),
                         .material = &plain,
                         .toWorld = place,
                         .castsShadow = true,
                         .discRadius = radius});
        for (const ModelPart& part : model.parts) {
            items.push_back({.mesh = part.mesh.get(),
                             .material = &plain,
                             .toWorld = glm::translate(place, part.pivot),
                             .castsShadow = true});
        }
    }
    // Bakes the copies into the one `scenery` mesh, so the 555 plants and rocks make a single
    // item. The distance is drawn evenly, not the area, so they stand denser towards the inner
    // edge of the ring.
    void Scatter(const char* name, int count, float from, float to, float scale) {
        const Model& model = Get(name);
        for (int i = 0; i < count; ++i) {
            const float angle = Random(0, 6.283F), distance = Random(from, to);
            Mat4 place = Place(std::sin(angle) * distance, std::cos(angle) * distance, Random(0, 360),
                               scale * Random(0.8F, 1.2F));
            // Column 3 holds the position with x already mirrored, which is what the ground uses
            // too, so the copy stands on the slope.
            place[3].y = HeightAt(place[3].x, place[3].z);
            scenery.Append(*model.whole, place);
        }
    }
    void Plot(const char* land, const char* plant, float x, float z) {
        Stand(land, Place(x, z));
        const Model& soil = Get(land);
        // Each part whose name starts with "plant" marks a spot for one plant. `Stand` adds to
        // `kept` during this loop; `soil` stays valid because it refers to the model, not to an
        // element of that list.
        for (const ModelPart& part : soil.parts) {
            if (part.name.starts_with("plant")) Stand(plant, glm::translate(Place(x, z), part.pivot), true);
        }
    }

    // Level ground up to 34 units from the centre, so what is placed at height 0 there stands on
    // it. Beyond that the rise starts gently and turns into a straight slope about 42 units
    // further out; the waves scale it by 0.5 to 1.5. At a distance of 44, out is 10 and the height
    // is 0.6 before the waves.
    static float HeightAt(float x, float z) {
        const float out = std::max(glm::length(Vec2(x, z)) - 34, 0.0F);
        return std::min(out * out * 0.006F, out * 0.25F) * (1 + 0.5F * std::sin(x * 0.07F) * std::cos(z * 0.05F + 1));
    }

    void MakeGround() {
        constexpr int HALF = 60;
        constexpr float STEP = 1.9F;
        std::vector<MeshVertex> vertices;
        std::vector<uint32_t> indices;
        // Up to four cells ask for the same corner. Seeding a generator with its coordinates gives
        // them all the same point, so no gaps open between cells. A corner moves by at most 0.45
        // of a cell, so neighbours cannot change places.
        const auto corner = [&](int x, int z) {
            std::mt19937 own(uint32_t(x * 7919 + z * 104729 + 1000003));
            const auto shake = [&own] { return float(own() % 1000) / 1000 * 0.9F - 0.45F; };
            const Vec2 p{(float(x) + shake()) * STEP, (float(z) + shake()) * STEP};
            return Vec3(p.x, HeightAt(p.x, p.y), p.y);
        };
        const Color grass = Palette::Get("grass"), light = Palette::Get("grassLight"), dark = Palette::Get("grassDark");
        const auto paint = [&] { return PackColor(Lerp(grass, Random(0, 1) > 0.5F ? light : dark, Random(0, 0.35F))); };
        // Each cell is two triangles; both take their colour from a corner that no other triangle ends in.
        for (int z = -HALF; z < HALF; ++z) {
            for (int x = -HALF; x < HALF; ++x) {
                const auto first = uint32_t(vertices.size());
                for (const Vec3 p : {corner(x, z), corner(x, z + 1), corner(x + 1, z + 1), corner(x + 1, z)}) {
                    vertices.push_back({p, 0, paint()});
                }
                // With first = 4 the triangles are 4, 5, 6 and 6, 7, 4. Starting either of them at
                // another corner would change the one it ends in, and with it the colour. Both run
                // counter-clockwise as seen from above.
                indices.insert(indices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
            }
        }
        ground = Mesh(std::move(vertices), std::move(indices));
        // The vertices were added without normals, so this must follow once the mesh has its
        // corners and indices.
        ground.UpdateNormals();
        items.push_back({.mesh = &ground, .material = &plain, .standsStill = true});
    }

    void Lake(float x, float z) {
        const std::pair<const char*, float> rings[] = {
            {"sand", 7.6F}, {"foam", 6.2F}, {"water", 6}, {"waterDeep", 4.2F}};
        // From the largest disc to the smallest, each is put 0.02 higher than the one before, at
        // 0, 0.02, 0.04 and 0.06. At equal heights the larger discs would cover the smaller ones
        // or flicker through them. x is mirrored as in `Place`.
        float y = -0.02F;
        for (const auto& [color, radius] : rings) {
            const SolidShape disc{
                .shape = "cylinder", .size = {radius * 2.2F, 0.05F, radius * 1.7F}, .position = {-x, y += 0.02F, z}};
            AppendSolid(scenery, disc, Palette::Get(color), Mat4(1));
        }
    }

    Farm() {
        MakeGround();
        Lake(-14, 1);
        // Comes while the mesh holds nothing but the lake, so it does not touch the models that
        // `Scatter` appends later.
        scenery.UpdateNormals();
        Stand("barn", Place(9, -10)), Stand("mainHouse", Place(0, -12)), Stand("mill", Place(-8, -13));
        Stand("silo", Place(15, -11)), Stand("well", Place(3, -5)), Stand("cowShed", Place(19, -5));
        Stand("henShed", Place(14, 3)), Stand("pigShed", Place(-16, 12)), Stand("marketStall", Place(13, 10));
        Stand("tractor", Place(11, -3, 40)), Stand("tokenMachine", Place(-6, -7)), Stand("spinWheel", Place(-3, -6));
        Stand("mysteryBox", Place(0, -5)), Stand("solarPanel", Place(-13, -10)), Stand("windTurbine", Place(-12, -16));
        Stand("windTurbine", Place(-17, -14)), Stand("pier", Place(-9, -2, 90)), Stand("boat", Place(-14, 1, 30));
        const char* plants[] = {"cornRipe", "carrotRipe", "wheatRipe", "cornGrowing", "carrotGrowing", "sprout"};
        // i % 2 picks the column and i / 2 the row: plot 3 lies at x = -3 + 4.4 = 1.4 and z = 1 +
        // 4.4 = 5.4.
        for (int i = 0; i < 6; ++i)
            Plot(i % 2 ? "cropLandLarge" : "cropLandLargeWet", plants[i], -3.0F + float(i % 2) * 4.4F,
                 1.0F + float(i / 2) * 4.4F);
        for (int i = 0; i < 8; ++i)
            Stand(i % 2 ? "appleTreeRipe" : "orangeTreeRipe", Place(8 + float(i % 4) * 3.5F, 15 + float(i / 4) * 3.5F));
        for (int i = 0; i < 10; ++i) Stand("fence", Place(17 + float(i) * 1.1F, 0));
        Walk("farmer", Place(6, 4, 10, 1.4F)), Walk("dog", Place(7.5F, 5, 70, 1.4F)),
            Walk("horse", Place(18, 6, 200, 1.1F));
        for (int i = 0; i < 6; ++i)
            Walk("hen", Place(11 + float(i % 3) * 1.6F, 5 + float(i / 3) * 1.6F, float(i) * 70, 1.2F));
        for (int i = 0; i < 4; ++i) Walk("cow", Place(18 + float(i) * 2.4F, -1.8F, float(i) * 50, 1.1F));
        for (int i = 0; i < 3; ++i) Walk("goat", Place(17 + float(i) * 2, 8, float(i) * 100, 1.1F));
        for (int i = 0; i < 3; ++i) Walk("pig", Place(-13 + float(i) * 2, 16, float(i) * 100, 1.1F));
        Scatter("tree", 70, 26, 60, 1.3F), Scatter("pine", 60, 26, 60, 1.2F), Scatter("bush", 40, 22, 40, 1);
        Scatter("tuft", 250, 3, 30, 1), Scatter("flowerRose", 60, 3, 30, 1), Scatter("flowerWhite", 60, 3, 30, 1);
        Scatter("rock", 15, 8, 30, 0.7F);
        items.push_back({.mesh = &scenery, .material = &plain, .castsShadow = true, .standsStill = true});
    }
};

// The clock decides whose time counts: the calling thread's or that of all threads together, which
// can exceed the time that has passed.
double CpuMs(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

double NowMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Sorts its own copy, so the caller's order stays. The list must not be empty; of an even number
// of values it takes the upper middle one, 3 from 1, 2, 3, 4.
double Median(std::vector<double> values) {
    std::sort(values.begin(), values.end());
    return values[values.size() / 2];
}

}  // namespace

int main(int count, char** arguments) {
    int frames = 1, samples = 1, width = 1280, height = 720;
    bool keepsShadows = true, isTitle = false;
    std::string picture;
    for (int i = 1; i < count; ++i) {
        // A word that is no known option is taken as the picture's path, and the last such word
        // counts. A size of "640" alone changes the width and leaves the height at 720.
        const std::string option = arguments[i];
        if (option == "--frames")
            frames = std::atoi(arguments[++i]);
        else if (option == "--samples")
            samples = std::atoi(arguments[++i]);
        else if (option == "--size")
            std::sscanf(arguments[++i], "%dx%d", &width, &height);
        else if (option == "--redraw-shadows")
            keepsShadows = false;
        else if (option == "--title")
            isTitle = true;
        else
            picture = option;
    }
    const double start = NowMs();
    std::string problem;
    const auto device = GraphicsDevice::CreateHeadless(width, height, &problem);
    if (!device) return fmt::print(stderr, "{}\n", problem), 1;
    WorldRenderer renderer(*device);
    renderer.keepsShadows = keepsShadows;
    renderer.samples = samples;
    const double ready = NowMs();
    Farm farm;
    const double built = NowMs();
    const Vec3 target(isTitle ? Vec3(-2, 3, 0) : Vec3(-1, 0, 1));
    const float down = glm::radians(isTitle ? 11.5F : 40.0F), side = glm::radians(24.0F), distance = isTitle ? 50 : 66;
    // The vector in brackets has length 1, so the eye is exactly `distance` away from the target.
    // The usual view, 40 degrees down and 24 to the side at 66 units, puts it near (-21.6, 42.4,
    // 47.2).
    const Vec3 eye =
        target + distance * Vec3(-std::sin(side) * std::cos(down), std::sin(down), std::cos(side) * std::cos(down));
    const View view = View::LookingAt(eye, target, isTitle ? 36 : 26, float(width) / float(height));
    DrawList list;
    std::vector<double> wall, mainCpu, allCpu;
    for (int frame = 0; frame < frames; ++frame) {
        const double from = NowMs(), fromMain = CpuMs(CLOCK_THREAD_CPUTIME_ID),
                     fromAll = CpuMs(CLOCK_PROCESS_CPUTIME_ID);
        // Time follows the frame number and not the clock, so frame 30 shows the crops at 0.5 s on
        // a slow machine as well.
        renderer.seconds = float(frame) / 60;
        device->BeginFrame(Palette::Get("skyTop"));
        list.Clear();
        for (const DrawItem& item : farm.items) list.Add(item);
        renderer.Draw(list, view);
        // The picture is read before EndFrame closes the frame. Reading and saving it counts
        // towards the last frame's time, which the median evens out over many frames but not when
        // there is only one.
        if (frame == frames - 1 && !picture.empty() && !device->ReadPixels().SavePng(picture)) return 1;
        device->EndFrame();
        wall.push_back(NowMs() - from);
        mainCpu.push_back(CpuMs(CLOCK_THREAD_CPUTIME_ID) - fromMain);
        allCpu.push_back(CpuMs(CLOCK_PROCESS_CPUTIME_ID) - fromAll);
    }
    // Counts each item's triangles whether or not it is in view, and a model that stands twice
    // counts twice.
    size_t triangles = 0;
    for (const DrawItem& item : farm.items) triangles += item.mesh ? item.mesh->Indices().size() / 3 : 0;
    fmt::print("{} items ({} drawn), {} triangles; device {:.0f} ms, farm {:.0f} ms, first frame {:.0f} ms\n",
               farm.items.size(), renderer.DrawnItems(), triangles, ready - start, built - ready, wall[0]);
    fmt::print("frame {:.1f} ms (best {:.1f}), main thread {:.1f} ms, all threads {:.1f} ms\n", Median(wall),
               *std::min_element(wall.begin(), wall.end()), Median(mainCpu), Median(allCpu));
    return 0;
}

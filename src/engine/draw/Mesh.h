#pragma once
/// Triangles with a normal and a colour at each corner. The game may read and change them; the device gets the new ones
/// when the mesh is drawn next.
///
/// A flat mesh takes normal and colour of a face from the LAST corner of its triangles. The other corners may belong to
/// neighbours, which saves two thirds of them: a box needs 8, not 24.
///
/// Seen from outside, the cross product of (second - first) and (third - first) points at the viewer.

#include <memory>
#include <span>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/draw/GpuBuffer.h"

namespace harvale {

struct MeshVertex {
    Vec3 position{0};
    uint32_t normal = 0;          ///< see `PackNormal`
    uint32_t color = 0xFFFFFFFF;  ///< see `PackColor`; alpha is ignored: only materials can be transparent
};

uint32_t PackNormal(Vec3 normal);
Vec3 UnpackNormal(uint32_t packed);
uint32_t PackColor(Color color);

class Mesh {
public:
    enum class Shading : uint8_t { Flat, Smooth };

    explicit Mesh(Shading shading = Shading::Flat) : shading(shading) {}
    Mesh(std::vector<MeshVertex> vertices, std::vector<uint32_t> indices, Shading shading = Shading::Flat);
    /// Copies the data in memory. The copy gets buffers of its own on the device when it is first drawn.
    Mesh(const Mesh& other);
    Mesh(Mesh&&) noexcept = default;
    Mesh& operator=(Mesh&&) noexcept = default;

    /// A level rectangle around the origin, facing up, with texture coordinates from 0 to 1.
    static Mesh Plane(float width, float depth, Color color = {});

    const std::vector<MeshVertex>& Vertices() const { return vertices; }
    const std::vector<uint32_t>& Indices() const { return indices; }
    /// Change positions and colours freely, then call `UpdateNormals` if the form has changed.
    std::vector<MeshVertex>& EditVertices();
    std::vector<uint32_t>& EditIndices();
    void UpdateNormals();
    /// Joins another mesh to this one. Both must be flat or both smooth.
    void Append(const Mesh& other, const Mat4& place = Mat4(1));

    /// Texture coordinates of each vertex; none for a mesh without a picture.
    const std::vector<Vec2>& TextureCoordinates() const { return textureCoordinates; }
    void SetTextureCoordinates(std::vector<Vec2> coordinates);

    bool IsSmooth() const { return shading == Shading::Smooth; }
    bool IsEmpty() const { return indices.empty(); }
    const Bounds& Box() const;
    /// Changes with every edit, to a number that no mesh had before.
    uint32_t ContentId() const { return contentId; }

    /// Draws all triangles with the program in use.
    void Draw() const;

private:
    struct OnDevice {
        uint32_t contentId = 0;
        VertexArray array = VertexArray::Create();
        GpuBuffer vertices{GpuBuffer::Kind::Vertices}, textureCoordinates{GpuBuffer::Kind::Vertices},
            indices{GpuBuffer::Kind::Indices};
    };
    void MarkChanged();
    void Upload() const;

    Shading shading;
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Vec2> textureCoordinates;
    uint32_t contentId = 0;
    mutable Bounds box;
    mutable bool isBoxKnown = false;
    mutable std::unique_ptr<OnDevice> onDevice;
};

}  // namespace harvale

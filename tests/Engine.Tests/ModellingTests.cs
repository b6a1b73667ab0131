/*
 * Checks the meshes that sculptures are turned into, the bone weights of their vertices and the
 * caches that store them on disk. Most tests build the same figure of two blended balls, a thin
 * box and a painted stripe with CreateFigure and TwoBoneRig, then examine the full mesh and the
 * coarser one in its LowDetailMesh. The cache tests work in temporary folders that they delete
 * even if an assertion fails.
 */
using System.Numerics;
using Korvu.Engine.Modelling;
using Korvu.Engine.Rendering;
using Korvu.Engine.Storage;

namespace Korvu.Engine.Tests;

public sealed class ModellingTests
{
    static readonly Color Red = Color.Parse("#FF0000"), Blue = Color.Parse("#0000FF");
    /// <summary>
    /// The bones sit at the centres of the two balls of the figure.
    /// </summary>
    static readonly Rig TwoBoneRig = new Rig().Add("Low", null, new(0, 0.5f, 0)).Add("High", "Low", new(0, 1.2f, 0));

    // Without shadows, every vertex has exactly its painted colour.
    static Sculpture CreateFigure() => new Sculpture("figure") { ShadowedBy = Solids.Nothing }
        .Add("Low", Red, Solids.Ball(new(0, 0.5f, 0), 0.4f))
        .Add("High", Red, Solids.Ball(new(0, 1.2f, 0), 0.3f), blendWidth: 0.2f)
        .Add("High", Red, Solids.Box(new(0, 1.5f, 0), new(0.5f, 0.06f, 0.5f), rounding: 0))
        .Paint(Blue, p => MathF.Abs(p.Y - 0.5f) - 0.05f);

    [Fact]
    public void Full_and_low_detail_meshes_stay_close_to_the_surface()
    {
        var figure = CreateFigure();
        // Body gives the signed distance of a point from the surface, negative inside. It serves
        // as the exact shape against which the vertices are measured.
        var getDistanceFromSurface = figure.Body;
        var fullMesh = figure.Build(TwoBoneRig);
        // The coarser mesh may deviate more, as its vertices are further apart.
        foreach (var (mesh, tolerance) in new[] { (fullMesh, 0.015f), (fullMesh.LowDetailMesh!, 0.04f) })
            Assert.All(mesh.Vertices,
                vertex => Assert.InRange(getDistanceFromSurface(vertex.Position), -tolerance, tolerance));
    }

    [Fact]
    public void Full_and_low_detail_meshes_have_no_holes_and_face_outwards()
    {
        var fullMesh = CreateFigure().Build(TwoBoneRig);
        foreach (var mesh in new[] { fullMesh, fullMesh.LowDetailMesh! })
        {
            // Edges are keyed by position, not by index, because several vertices can share a
            // position, for example with different colours. By index, such a seam would look like
            // a hole.
            var directedEdgeCounts = new Dictionary<(Vector3, Vector3), int>();
            for (var i = 0; i < mesh.Indices.Count; i += 3)
            {
                var corners = mesh.Indices.Skip(i).Take(3).Select(index => mesh.Vertices[index].Position).ToArray();
                for (var side = 0; side < 3; side++)
                    directedEdgeCounts[(corners[side], corners[(side + 1) % 3])] =
                        directedEdgeCounts.GetValueOrDefault((corners[side], corners[(side + 1) % 3])) + 1;
            }
            // In a closed surface, neighbouring triangles run along their common edge in opposite
            // directions: (a, b, c) has a to b, and (b, a, d) has b to a. An edge without its
            // counterpart borders a hole or a triangle that is turned round.
            Assert.All(directedEdgeCounts, edge =>
                Assert.Equal(edge.Value, directedEdgeCounts.GetValueOrDefault((edge.Key.Item2, edge.Key.Item1))));
            // Matching edges don't tell which side is outside, but the sign of the volume does.
            // The two balls alone have about 0.27 + 0.11 = 0.38, so 0.3 leaves some room for
            // coarse meshes.
            Assert.True(GetVolume(mesh) > 0.3f);
        }
    }

    [Fact]
    public void Low_detail_meshes_have_fewer_vertices()
    {
        var fullMesh = CreateFigure().Build(TwoBoneRig);
        Assert.True(fullMesh.LowDetailMesh!.Vertices.Count < fullMesh.Vertices.Count);
    }

    [Fact]
    public void Paint_covers_exactly_its_region()
    {
        var mesh = CreateFigure().Build(TwoBoneRig);
        // This repeats the region painted in CreateFigure: heights from 0.45 to 0.55, with
        // negative values inside.
        float GetDistanceFromStripe(Vertex vertex) => MathF.Abs(vertex.Position.Y - 0.5f) - 0.05f;
        // The outermost blue vertex must lie almost on the border of the stripe, neither beyond it
        // nor well short of it. The check below demands the same of the innermost vertex that
        // isn't blue, so the colour changes right at the border.
        Assert.InRange(mesh.Vertices.Where(vertex => vertex.Color == (Color32)Blue).Max(GetDistanceFromStripe),
            -0.005f, 0.005f);
        Assert.InRange(mesh.Vertices.Where(vertex => vertex.Color != (Color32)Blue).Min(GetDistanceFromStripe),
            -0.005f, 0.005f);
    }

    [Fact]
    public void A_vertex_follows_the_nearest_bone()
    {
        var mesh = CreateFigure().Build(TwoBoneRig);
        // The lowest vertex is at the bottom of the lower ball, far from the other bone.
        var lowestVertex = mesh.Vertices.MinBy(vertex => vertex.Position.Y);
        // Indices and weights are packed with one byte per bone, and the lowest byte holds the
        // first bone. A weight of 255 is the full weight, so no other bone may have a share.
        var (firstBoneIndex, firstWeight) = ((int)(lowestVertex.BoneIndices & 0xFF), lowestVertex.BoneWeights & 0xFF);
        Assert.Equal(("Low", 255u), (mesh.BoneNames[firstBoneIndex], firstWeight));
    }

    [Fact]
    public void Only_the_latest_six_versions_of_a_cache_are_kept()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-cache-").FullName;
        try
        {
            // Creating a cache is enough to remove old versions, so the objects themselves are not
            // used.
            for (var version = 10; version < 20; version++)
                _ = new FileCache(folder, $"{version}");
            // The names are sorted because the file system promises no order. All have two digits,
            // so their order as text is also their order as numbers.
            Assert.Equal(["14", "15", "16", "17", "18", "19"],
                Directory.GetDirectories(folder).Select(Path.GetFileName).Order());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_cached_mesh_is_rebuilt_only_if_its_file_is_damaged()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-meshes-").FullName;
        try
        {
            var buildCount = 0;
            // Every call creates new cache objects, so a mesh that isn't rebuilt can only have
            // come from the file.
            Mesh GetMesh() => new MeshCache(new FileCache(folder, version: "1")).GetOrCreate("figure", () =>
            {
                buildCount++;
                return CreateFigure().Build(TwoBoneRig);
            });
            // The left call runs first and builds the mesh, the right one must find it on disk.
            var (builtMesh, cachedMesh) = (GetMesh(), GetMesh());
            Assert.Equal(1, buildCount);
            Assert.Equal(builtMesh.Vertices, cachedMesh.Vertices);
            Assert.Equal(builtMesh.LowDetailMesh!.Indices, cachedMesh.LowDetailMesh!.Indices);

            var file = Directory.GetFiles(folder, "*.mesh", SearchOption.AllDirectories).Single();
            var undamagedBytes = File.ReadAllBytes(file);
            // The file is cut off after 100 bytes, filled with zeros at its full length, and
            // empty. Each kind of damage must be noticed without an exception reaching the caller.
            foreach (var damagedBytes in (byte[][])[undamagedBytes[..100], new byte[undamagedBytes.Length], []])
            {
                File.WriteAllBytes(file, damagedBytes);
                Assert.Equal(builtMesh.Vertices, GetMesh().Vertices);
            }
            // One build at the start and one for each of the three damaged files.
            Assert.Equal(4, buildCount);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Bone_weights_change_smoothly_between_neighbouring_points()
    {
        // The wide transition matters here: the test points pass from one leg to the other, where
        // the nearest bone changes.
        const float transitionWidth = 1;
        var boneWeights = new BoneWeights(transitionWidth, ("Hips", Solids.Ball(default, 0.4f)),
            ("RightLeg", Solids.Ball(new(0.3f, -0.5f, 0), 0.2f)), ("LeftLeg", Solids.Ball(new(-0.3f, -0.5f, 0), 0.2f)));
        Vector3 GetBoneWeightsAt(float x)
        {
            Span<(int BoneIndex, float Weight)> strongestBones = stackalloc (int, float)[BoneWeights.BonesPerPoint];
            boneWeights.FindStrongestBones(new(x, -0.2f, 0.35f), strongestBones);
            var weightByBone = Vector3.Zero;
            // The three bones have the indices 0 to 2, so each gets one component of the vector.
            // Weights are added up so that the result does not depend on the order of the entries
            // or on an index that occurs twice.
            foreach (var (boneIndex, weight) in strongestBones)
                weightByBone[boneIndex] += weight;
            return weightByBone;
        }

        // The points go from the left leg to the right one in steps of 0.01. A sudden switch from
        // one bone to another would give a distance of about 1.41, far above the limit of 0.05.
        for (var x = -0.3f; x < 0.3f; x += 0.01f)
            Assert.InRange(Vector3.Distance(GetBoneWeightsAt(x), GetBoneWeightsAt(x + 0.01f)), 0, 0.05f);
    }

    /// <summary>Negative if the triangles face inwards.</summary>
    static float GetVolume(Mesh mesh)
    {
        var volume = 0f;
        for (var i = 0; i < mesh.Indices.Count; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Indices[i]].Position, mesh.Vertices[mesh.Indices[i + 1]].Position,
                mesh.Vertices[mesh.Indices[i + 2]].Position);
            // Each triangle forms a tetrahedron with the origin, whose signed volume is a sixth of
            // this product. Parts outside the mesh cancel out in the sum, so for a closed mesh it
            // doesn't matter where the origin lies.
            volume += Vector3.Dot(a, Vector3.Cross(b, c)) / 6;
        }
        return volume;
    }
}

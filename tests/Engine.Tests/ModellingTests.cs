using System.Numerics;
using Korvu.Engine.Modelling;
using Korvu.Engine.Rendering;
using Korvu.Engine.Storage;

namespace Korvu.Engine.Tests;

public sealed class ModellingTests
{
    static readonly Color Red = Color.Parse("#FF0000"), Blue = Color.Parse("#0000FF");
    static readonly Rig Bones = new Rig().Add("Low", null, new(0, 0.5f, 0)).Add("High", "Low", new(0, 1.2f, 0));
    /// <summary>A body that is too far away to shade anything.</summary>
    static readonly Solid NoShadow = _ => 9;

    /// <summary>Creates two red balls, one of them with a blue stripe, and a box with sharp edges.</summary>
    static Sculpture CreateFigure() => new Sculpture("figure") { ShadedBy = NoShadow }
        .Add("Low", Red, Solids.Ball(new(0, 0.5f, 0), 0.4f))
        .Add("High", Red, Solids.Ball(new(0, 1.2f, 0), 0.3f), 0.2f)
        .Add("High", Red, Solids.Box(new(0, 1.5f, 0), new(0.5f, 0.06f, 0.5f), 0))
        .Paint(Blue, p => MathF.Abs(p.Y - 0.5f) - 0.05f);

    [Fact]
    public void A_mesh_has_no_holes_and_stays_close_to_the_surface_at_every_level_of_detail()
    {
        var figure = CreateFigure();
        var getDistance = figure.Body;
        var fullMesh = figure.Build(Bones);
        foreach (var (mesh, tolerance) in new[] { (fullMesh, 0.015f), (fullMesh.LowDetailMesh!, 0.04f) })
        {
            Assert.All(mesh.Vertices, vertex => Assert.InRange(getDistance(vertex.Position), -tolerance, tolerance));
            var edgeCounts = new Dictionary<(Vector3, Vector3), int>();
            for (var i = 0; i < mesh.Triangles.Count; i += 3)
            {
                var corners = mesh.Triangles.Skip(i).Take(3).Select(index => mesh.Vertices[index].Position).ToArray();
                for (var side = 0; side < 3; side++)
                    edgeCounts[(corners[side], corners[(side + 1) % 3])] =
                        edgeCounts.GetValueOrDefault((corners[side], corners[(side + 1) % 3])) + 1;
            }
            Assert.All(edgeCounts, edge =>
                Assert.Equal(edge.Value, edgeCounts.GetValueOrDefault((edge.Key.Item2, edge.Key.Item1))));
            Assert.True(GetVolume(mesh) > 0.3f);
        }
        Assert.True(fullMesh.LowDetailMesh!.Vertices.Count < fullMesh.Vertices.Count);
    }

    [Fact]
    public void Paint_stays_in_its_region()
    {
        var mesh = CreateFigure().Build(Bones);
        float GetDistanceFromStripe(Vertex vertex) => MathF.Abs(vertex.Position.Y - 0.5f) - 0.05f;
        Assert.InRange(mesh.Vertices.Where(vertex => vertex.Color == (Color32)Blue).Max(GetDistanceFromStripe),
            -0.005f, 0.005f);
        Assert.InRange(mesh.Vertices.Where(vertex => vertex.Color != (Color32)Blue).Min(GetDistanceFromStripe),
            -0.005f, 0.005f);
    }

    [Fact]
    public void A_point_follows_the_nearest_bone()
    {
        var mesh = CreateFigure().Build(Bones);
        var lowest = mesh.Vertices.MinBy(vertex => vertex.Position.Y);
        Assert.Equal(("Low", 255u), (mesh.Bones[(int)(lowest.Bones & 0xFF)], lowest.Weights & 0xFF));
    }

    [Fact]
    public void Cached_files_of_old_builds_are_deleted()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-cache-").FullName;
        try
        {
            for (var build = 10; build < 20; build++)
                _ = new FileCache(folder, $"{build}");
            Assert.Equal(["14", "15", "16", "17", "18", "19"],
                Directory.GetDirectories(folder).Select(Path.GetFileName).Order());
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void A_cached_mesh_is_read_again_and_a_damaged_one_is_rebuilt()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-meshes-").FullName;
        try
        {
            var buildCount = 0;
            Mesh GetMesh() => new MeshCache(new FileCache(folder, "1")).GetOrCreate("figure", () =>
            {
                buildCount++;
                return CreateFigure().Build(Bones);
            });
            var (first, second) = (GetMesh(), GetMesh());
            Assert.Equal(1, buildCount);
            Assert.Equal(first.Vertices, second.Vertices);
            Assert.Equal(first.LowDetailMesh!.Triangles, second.LowDetailMesh!.Triangles);

            var file = Directory.GetFiles(folder, "*.mesh", SearchOption.AllDirectories).Single();
            var undamagedBytes = File.ReadAllBytes(file);
            // A power failure can leave a truncated file, or one full of zeros.
            foreach (var damagedBytes in (byte[][])[undamagedBytes[..100], new byte[undamagedBytes.Length], []])
            {
                File.WriteAllBytes(file, damagedBytes);
                Assert.Equal(first.Vertices, GetMesh().Vertices);
            }
            Assert.Equal(4, buildCount);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void The_influence_of_bones_changes_smoothly_so_that_no_surface_tears()
    {
        var boneWeights = new BoneWeights(1, ("Hips", Solids.Ball(default, 0.4f)),
            ("RightLeg", Solids.Ball(new(0.3f, -0.5f, 0), 0.2f)), ("LeftLeg", Solids.Ball(new(-0.3f, -0.5f, 0), 0.2f)));
        Vector3 GetWeights(float x)
        {
            Span<(int Bone, float Weight)> strongest = stackalloc (int, float)[BoneWeights.BonesPerPoint];
            boneWeights.FindStrongestBones(new(x, -0.2f, 0.35f), strongest);
            var weights = Vector3.Zero;
            foreach (var (bone, weight) in strongest)
                weights[bone] += weight;
            return weights;
        }

        for (var x = -0.3f; x < 0.3f; x += 0.01f)
            Assert.InRange(Vector3.Distance(GetWeights(x), GetWeights(x + 0.01f)), 0, 0.05f);
    }

    static float GetVolume(Mesh mesh)
    {
        var volume = 0f;
        for (var i = 0; i < mesh.Triangles.Count; i += 3)
        {
            var (a, b, c) = (mesh.Vertices[mesh.Triangles[i]].Position, mesh.Vertices[mesh.Triangles[i + 1]].Position,
                mesh.Vertices[mesh.Triangles[i + 2]].Position);
            volume += Vector3.Dot(a, Vector3.Cross(b, c)) / 6;
        }
        return volume;
    }
}

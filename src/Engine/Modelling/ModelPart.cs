using System.Runtime.InteropServices;

namespace Korvu.Engine.Modelling;

/// <summary>The common base of sculptures and drawings: colours, bones and the conversion to a mesh.</summary>
public abstract class ModelPart<T>(string name) : IModelPart where T : ModelPart<T>
{
    readonly List<(Func<Vector3, Color> Color, Solid Region)> colorLayers = [];
    readonly List<(Color Color, Func<Vector3, float> Strength)> tints = [];

    public string Name { get; } = name;

    /// <summary>Determines which bones move which points.</summary>
    public BoneWeights? BoneWeights { get; set; }

    /// <summary>Smaller values make the edges between colours more precise.</summary>
    public float ColorEdgeTolerance { get; set; } = 0.014f;

    /// <summary>A body that casts a soft shadow on this surface. Clothes use the body under them.</summary>
    public Solid? ShadedBy { get; set; }

    /// <summary>A body that hides some of the surface. The hidden triangles are removed.</summary>
    public Solid? CoveredBy { get; set; }

    /// <summary>
    /// The area without an ink outline. Use it where another surface is close behind this one, because the outline
    /// would be drawn onto that surface.
    /// </summary>
    public Solid? AreaWithoutOutline { get; set; }

    private protected int ColorLayerCount => colorLayers.Count;

    /// <summary>Colours everything inside a region. This replaces earlier colours there.</summary>
    public T Paint(Color color, Solid region) => Paint(_ => color, region);

    public T Paint(Func<Vector3, Color> color, Solid region)
    {
        colorLayers.Add((color, region));
        return (T)this;
    }

    /// <summary>Mixes in a colour. The function returns its strength at each point, from 0 to 1.</summary>
    public T Tint(Color color, Func<Vector3, float> strength)
    {
        tints.Add((color, strength));
        return (T)this;
    }

    public Mesh Build(Rig rig)
    {
        const int unpainted = 0;
        var facets = BuildFacets();
        for (var i = 0; i < colorLayers.Count; i++)
            facets.Paint(colorLayers[i].Region, i + 1, ColorEdgeTolerance);
        facets.Remove(unpainted);
        if (CoveredBy is not null)
            facets.RemoveInside(CoveredBy);
        // The detailed version keeps small bends. The simpler ones are shown when the model is small on the screen.
        var detailed = Simplify(surfaceError: 0.001f, edgeError: 0.0006f, minNormalDot: 0.99f, longestSide: 0.08f);
        detailed.LowDetailMesh =
            Simplify(surfaceError: 0.005f, edgeError: 0.0025f, minNormalDot: 0.95f, longestSide: 0.24f);
        detailed.LowDetailMesh.LowDetailMesh =
            Simplify(surfaceError: 0.016f, edgeError: 0.009f, minNormalDot: 0.84f, longestSide: 0.24f);
        return detailed;

        Mesh Simplify(float surfaceError, float edgeError, float minNormalDot, float longestSide)
        {
            new MeshSimplifier(facets, surfaceError, edgeError, minNormalDot, longestSide).Run();
            return ToMesh(facets, rig);
        }
    }

    private protected abstract Facets BuildFacets();

    Mesh ToMesh(Facets facets, Rig rig)
    {
        var bones = BoneWeights?.Bones.ToArray() ?? [];
        var mesh = new Mesh(Name) { Bones = bones, BindPoses = [.. bones.Select(rig.BindPose)] };
        var vertexIndices = new Dictionary<(int Point, int ColorLayer), int>();
        foreach (var (a, b, c, colorLayer) in facets.Triangles)
            mesh.AddTriangle(VertexFor(a, colorLayer), VertexFor(b, colorLayer), VertexFor(c, colorLayer));

        Parallel.ForEach(vertexIndices.ToArray(), entry =>
        {
            ref var vertex = ref CollectionsMarshal.AsSpan(mesh.Vertices)[entry.Value];
            vertex.Color = Shade(ColorAt(vertex.Position, colorLayers[entry.Key.ColorLayer - 1].Color),
                vertex.Position, vertex.Normal);
            Bind(ref vertex);
        });
        return mesh;

        int VertexFor(int point, int colorLayer)
        {
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(
                vertexIndices, (point, colorLayer), out var exists);
            if (exists)
                return index;
            var (position, normal) = (facets.Points[point], facets.Normals[point]);
            var outlineNormal = Mesh.PackDirection(normal, staysBehind: AreaWithoutOutline?.Invoke(position) < 0);
            return index = mesh.AddVertex(new Vertex(position, normal) { OutlineNormal = outlineNormal });
        }
    }

    Color ColorAt(Vector3 point, Func<Vector3, Color> baseColor) =>
        tints.Aggregate(baseColor(point), (color, tint) => Color.Lerp(color, tint.Color, tint.Strength(point)));

    /// <summary>Makes folds and hollows darker and warmer than exposed surfaces.</summary>
    Color Shade(Color color, Vector3 point, Vector3 normal)
    {
        if (ShadedBy is not { } shadingBody)
            return color;
        var shade = 0f;
        foreach (var distance in (ReadOnlySpan<float>)[0.07f, 0.18f])
            shade += Math.Clamp(1 - shadingBody(point + normal * distance) / distance, 0, 1) * 0.5f;
        var light = Color.Lerp(Color.White, new Color(0.6f, 0.45f, 0.6f), shade);
        return color * light;
    }

    void Bind(ref Vertex vertex)
    {
        if (BoneWeights is null)
            return;
        Span<(int BoneIndex, float Weight)> strongest = stackalloc (int, float)[BoneWeights.BonesPerPoint];
        BoneWeights.FindStrongestBones(vertex.Position, strongest);
        vertex.Bind(strongest[0].BoneIndex, strongest[0].Weight, strongest[1].BoneIndex, strongest[1].Weight);
    }
}

/*
 * Collects the colours and options of a part and turns its surface into a mesh with two coarser
 * versions. Build gets the facets from the derived class, paints them, removes what cannot be
 * seen, and then alternates between simplifying the facets and converting them with ToMesh. The
 * conversion creates the vertices first and then colours, shades and binds them in parallel.
 * BuildFacets must run before the conversion, since a derived class may set BoneWeights and
 * ShadowedBy there.
 */
using System.Runtime.InteropServices;

namespace Korvu.Engine.Modelling;

/// <summary>Either a <see cref="Sculpture"/> (a body) or a <see cref="Drawing"/> (a flat picture on a body).</summary>
public abstract class ModelPart<T>(string name) : IModelPart where T : ModelPart<T>
{
    /// <summary>
    /// The order matters: Build paints the layers one after another, and a layer's number is its
    /// index here plus 1.
    /// </summary>
    readonly List<(Func<Vector3, Color> GetColor, DistanceFunction Region)> colorLayers = [];
    readonly List<(Color Color, Func<Vector3, float> GetStrength)> tints = [];
    /// <summary>
    /// While this is null, the outline is not hidden anywhere.
    /// </summary>
    DistanceFunction? hiddenOutlineArea;

    public string Name { get; } = name;

    public BoneWeights? BoneWeights { get; set; }

    public float MaxTriangleSideAtColorBorders { get; set; } = 0.014f;

    /// <summary>The body that casts shadows on this part. By default, a sculpture casts shadows on itself.</summary>
    public DistanceFunction? ShadowedBy { get; set; }

    /// <summary>Triangles deep inside this body are removed, because nobody can see them.</summary>
    public DistanceFunction? CoveredBy { get; set; }

    private protected int ColorLayerCount => colorLayers.Count;

    public T Paint(Color color, DistanceFunction region) => Paint(_ => color, region);

    public T Paint(Func<Vector3, Color> color, DistanceFunction region)
    {
        colorLayers.Add((color, region));
        return (T)this;
    }

    /// <param name="strength">Returns values from 0 to 1.</param>
    public T Tint(Color color, Func<Vector3, float> strength)
    {
        tints.Add((color, strength));
        return (T)this;
    }

    /// <summary>Without this call, a part's outline is also drawn on the parts that it touches.</summary>
    public T HideOutlineWherePartsTouch(DistanceFunction? within = null)
    {
        hiddenOutlineArea = within ?? Solids.Everywhere;
        return (T)this;
    }

    public Mesh Build(Rig rig)
    {
        const int unpaintedLayer = 0;
        var facets = BuildFacets();
        for (var i = 0; i < colorLayers.Count; i++)
            facets.Paint(colorLayers[i].Region, colorLayer: i + 1, MaxTriangleSideAtColorBorders);
        // Layer 0 has no entry in colorLayers, so ToMesh could not find a colour for these
        // triangles.
        facets.RemoveTriangles(unpaintedLayer);
        if (CoveredBy is not null)
            facets.RemoveDeepInside(CoveredBy);
        // Each call simplifies the facets further.
        var detailedMesh =
            Simplify(maxSurfaceError: 0.001f, maxBorderError: 0.0006f, minNormalDot: 0.99f, longestSide: 0.08f);
        detailedMesh.LowDetailMesh =
            Simplify(maxSurfaceError: 0.005f, maxBorderError: 0.0025f, minNormalDot: 0.95f, longestSide: 0.24f);
        // The meshes form a chain from fine to coarse, each holding the next.
        detailedMesh.LowDetailMesh.LowDetailMesh =
            Simplify(maxSurfaceError: 0.016f, maxBorderError: 0.009f, minNormalDot: 0.84f, longestSide: 0.24f);
        return detailedMesh;

        Mesh Simplify(float maxSurfaceError, float maxBorderError, float minNormalDot, float longestSide)
        {
            // The simplifier changes the shared facets, so the calls must go from strict to loose
            // limits, and each mesh must be made before the next call.
            new MeshSimplifier(facets, maxSurfaceError, maxBorderError, minNormalDot, longestSide).Run();
            return ToMesh(facets, rig);
        }
    }

    private protected abstract Facets BuildFacets();

    Mesh ToMesh(Facets facets, Rig rig)
    {
        var bones = BoneWeights?.Bones.ToArray() ?? [];
        var mesh = new Mesh(Name) { BoneNames = bones, BindPoses = [.. bones.Select(rig.GetBindPose)] };
        // A point on a colour border gets one vertex per colour, so the colours meet sharply.
        // Point 7 in layers 1 and 2, for example, becomes two vertices.
        var vertexIndices = new Dictionary<(int PointIndex, int ColorLayer), int>();
        foreach (var (a, b, c, colorLayer) in facets.Triangles)
            mesh.AddTriangle(
                GetVertexIndex(a, colorLayer), GetVertexIndex(b, colorLayer), GetVertexIndex(c, colorLayer));

        // Each entry changes only its own vertex, and the list no longer grows, so references into
        // it stay valid. The functions for colour, tint and shadow run on several threads at once
        // and must allow that.
        Parallel.ForEach(vertexIndices.ToArray(), entry =>
        {
            ref var vertex = ref CollectionsMarshal.AsSpan(mesh.Vertices)[entry.Value];
            vertex.Color = Shade(MixColors(vertex.Position, colorLayers[entry.Key.ColorLayer - 1].GetColor),
                vertex.Position, vertex.Normal);
            BindToBones(ref vertex);
        });
        return mesh;

        int GetVertexIndex(int pointIndex, int colorLayer)
        {
            // The reference stays valid until the dictionary changes, so the new index can be
            // stored without a second lookup.
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(
                vertexIndices, (pointIndex, colorLayer), out var exists);
            if (exists)
                return index;
            var vertex = new Vertex(facets.Points[pointIndex], facets.Normals[pointIndex]);
            // Without an area, the comparison of null with 0 is false, so the outline stays
            // visible.
            vertex.SetOutlineNormal(
                vertex.Normal, isHiddenOnOtherParts: hiddenOutlineArea?.Invoke(vertex.Position) < 0);
            return index = mesh.AddVertex(vertex);
        }
    }

    /// <summary>
    /// Tints apply in the order in which they were added, each to the result of the one before.
    /// </summary>
    Color MixColors(Vector3 point, Func<Vector3, Color> getBaseColor) =>
        tints.Aggregate(getBaseColor(point), (color, tint) => Color.Lerp(color, tint.Color, tint.GetStrength(point)));

    /// <summary>Makes folds and hollows darker and more purple than exposed surfaces.</summary>
    Color Shade(Color color, Vector3 point, Vector3 normal)
    {
        if (ShadowedBy is not { } shadowCaster)
            return color;
        var shadowStrength = 0f;
        // Looks at two points above the surface. In the open, the body is as far away as the step
        // is long, which adds nothing. If it is only 0.035 away after a step of 0.07, the step
        // adds 0.25. Each step adds at most 0.5, so the sum stays within 0 to 1.
        foreach (var distance in (ReadOnlySpan<float>)[0.07f, 0.18f])
            shadowStrength += Math.Clamp(1 - shadowCaster(point + normal * distance) / distance, 0, 1) * 0.5f;
        var shadowColor = Color.Lerp(Color.White, new Color(0.6f, 0.45f, 0.6f), shadowStrength);
        return color * shadowColor;
    }

    void BindToBones(ref Vertex vertex)
    {
        if (BoneWeights is null)
            return;
        // BonesPerPoint must be at least 2, because two entries are read below.
        Span<(int BoneIndex, float Weight)> strongestBones = stackalloc (int, float)[BoneWeights.BonesPerPoint];
        BoneWeights.FindStrongestBones(vertex.Position, strongestBones);
        var (first, second) = (strongestBones[0], strongestBones[1]);
        vertex.Bind(first.BoneIndex, first.Weight, second.BoneIndex, second.Weight);
    }
}

namespace Korvu.Engine.Modelling;

/// <summary>
/// A smooth body made of coloured shapes. Each shape moves with its bone, unless the sculpture has its own
/// <see cref="ModelPart{T}.BoneWeights"/>.
/// </summary>
public sealed class Sculpture(string name, float cellSize = 0.032f) : ModelPart<Sculpture>(name)
{
    readonly List<(string Bone, Solid Body, float Blend)> shapes = [];
    Color? firstColor;

    /// <summary>The width of the transition from one bone to the next.</summary>
    public float BoneSoftness { get; set; } = 0.12f;

    /// <summary>All shapes combined.</summary>
    public Solid Body => Join([.. shapes.Select(item => (item.Body, item.Blend))]);

    /// <summary>
    /// Adds a shape. Its colour is used where the surface is closer to this shape than to all earlier ones.
    /// </summary>
    /// <param name="blend">The width of the smooth transition to the earlier shapes.</param>
    public Sculpture Add(string bone, Color color, Solid shape, float blend = 0)
    {
        // The colour extends slightly beyond the seam between two shapes. An edge on the seam itself would be uneven,
        // because the surface is curved there.
        const float overlap = 0.008f;
        if (shapes.Count == 0)
        {
            Paint(color, _ => -1);
        }
        else if (ColorLayerCount != 1 || color != firstColor)
        {
            var earlierBody = Body;
            // Far away from the shape, the exact distance does not matter.
            Paint(color, p =>
            {
                var distance = shape(p);
                return distance > 0.1f ? distance : distance - earlierBody(p) - overlap;
            });
        }
        firstColor ??= color;
        shapes.Add((bone, shape, blend));
        return this;
    }

    private protected override Facets BuildFacets()
    {
        BoneWeights ??= new BoneWeights(BoneSoftness, [.. shapes.Select(item => (item.Bone, item.Body))]);
        ShadedBy ??= Body;
        return SurfaceNets.Build(Body, BodyWithin, cellSize);
    }

    /// <summary>
    /// The body inside a sphere. Shapes that are too far away to matter are left out, which is faster.
    /// </summary>
    Solid BodyWithin(Vector3 center, float radius)
    {
        var distances = shapes.Select(item => item.Body(center)).ToList();
        var maxDistance = distances.Min() + radius * 2.6f + shapes.Max(item => item.Blend);
        return Join([.. shapes.Where((_, index) => distances[index] <= maxDistance)
            .Select(item => (item.Body, item.Blend))]);
    }

    static Solid Join((Solid Body, float Blend)[] parts) => p =>
    {
        var distance = float.MaxValue;
        foreach (var (body, blend) in parts)
            distance = blend == 0 ? MathF.Min(distance, body(p)) : Solids.Blend(distance, body(p), blend);
        return distance;
    };
}

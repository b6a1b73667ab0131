namespace Korvu.Engine.Modelling;

/// <summary>
/// A smooth body made of coloured shapes. Each shape moves with its bone, unless the sculpture has its own
/// <see cref="ModelPart{T}.Skin"/>.
/// </summary>
public sealed class Sculpture(string name, float cellSize = 0.032f) : ModelPart<Sculpture>(name)
{
    readonly List<(string Bone, Solid Body, float Blend)> shapes = [];
    Color? firstColor;

    /// <summary>How softly neighbouring shapes blend their bones.</summary>
    public float Softness { get; set; } = 0.12f;

    /// <summary>All shapes combined.</summary>
    public Solid Body => Join([.. shapes.Select(lump => (lump.Body, lump.Blend))]);

    /// <summary>
    /// Adds a shape. Its colour is used where this shape is closer to the surface than all earlier ones.
    /// </summary>
    public Sculpture Add(string bone, Color color, Solid shape, float blend = 0)
    {
        // The colour extends slightly beyond the seam. The surface is curved at the seam itself, and an edge there
        // would be uneven.
        const float seam = 0.008f;
        if (shapes.Count == 0)
        {
            Paint(color, _ => -1);
        }
        else if (ColorLayerCount != 1 || color != firstColor)
        {
            var before = Body;
            // Far away from the shape, the exact distance does not matter.
            Paint(color, p =>
            {
                var distance = shape(p);
                return distance > 0.1f ? distance : distance - before(p) - seam;
            });
        }
        firstColor ??= color;
        shapes.Add((bone, shape, blend));
        return this;
    }

    private protected override Facets BuildFacets()
    {
        Skin ??= new Skin(Softness, [.. shapes.Select(lump => (lump.Bone, lump.Body))]);
        ShadedBy ??= Body;
        return SurfaceNets.Build(Body, BodyWithin, cellSize);
    }

    /// <summary>
    /// The body inside a sphere. Shapes that are too far away to matter are left out, which is faster.
    /// </summary>
    Solid BodyWithin(Vector3 middle, float reach)
    {
        var distances = shapes.Select(lump => lump.Body(middle)).ToList();
        var farthest = distances.Min() + reach * 2.6f + shapes.Max(lump => lump.Blend);
        return Join([.. shapes.Where((_, index) => distances[index] <= farthest)
            .Select(lump => (lump.Body, lump.Blend))]);
    }

    static Solid Join((Solid Body, float Blend)[] lumps) => p =>
    {
        var distance = float.MaxValue;
        foreach (var (body, blend) in lumps)
            distance = blend == 0 ? MathF.Min(distance, body(p)) : Solids.Blend(distance, body(p), blend);
        return distance;
    };
}

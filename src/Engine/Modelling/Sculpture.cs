namespace Korvu.Engine.Modelling;

/// <summary>A smooth body made of coloured shapes, each of which moves with a bone.</summary>
public sealed class Sculpture(string name, float meshCellSize = 0.032f) : ModelPart<Sculpture>(name)
{
    readonly List<(string BoneName, DistanceFunction Shape, float BlendWidth)> shapes = [];
    Color? firstColor;

    public float BoneTransitionWidth { get; set; } = 0.12f;

    public DistanceFunction Body => Join([.. shapes.Select(item => (item.Shape, item.BlendWidth))]);

    /// <param name="blendWidth">The width of the smooth transition to the earlier shapes.</param>
    public Sculpture Add(string bone, Color color, DistanceFunction shape, float blendWidth = 0)
    {
        // Without an overlap, the edge between two colours would be uneven.
        const float colorOverlap = 0.008f;
        var hasOnlyThisColor = ColorLayerCount == 1 && color == firstColor;
        if (shapes.Count == 0)
        {
            Paint(color, Solids.Everywhere);
        }
        else if (!hasOnlyThisColor)
        {
            var getDistanceToEarlierBody = Body;
            Paint(color, point =>
            {
                var distance = shape(point);
                // Far from the shape, a rough result is enough and much faster.
                return distance > 0.1f ? distance : distance - getDistanceToEarlierBody(point) - colorOverlap;
            });
        }
        firstColor ??= color;
        shapes.Add((bone, shape, blendWidth));
        return this;
    }

    private protected override Facets BuildFacets()
    {
        BoneWeights ??= new BoneWeights(BoneTransitionWidth, [.. shapes.Select(item => (item.BoneName, item.Shape))]);
        ShadowedBy ??= Body;
        return SurfaceNets.Build(Body, GetBodyWithin, meshCellSize);
    }

    /// <summary>Leaves out the shapes that do not affect the body inside this sphere, which is faster.</summary>
    DistanceFunction GetBodyWithin(Vector3 center, float radius)
    {
        var distances = shapes.Select(item => item.Shape(center)).ToList();
        var maxDistance = distances.Min() + radius * 2.6f + shapes.Max(item => item.BlendWidth);
        return Join([.. shapes.Where((_, index) => distances[index] <= maxDistance)
            .Select(item => (item.Shape, item.BlendWidth))]);
    }

    static DistanceFunction Join((DistanceFunction Shape, float BlendWidth)[] parts) => point =>
    {
        var distance = float.MaxValue;
        foreach (var (shape, blendWidth) in parts)
            distance = blendWidth == 0 ? MathF.Min(distance, shape(point))
                : Solids.SmoothMin(distance, shape(point), blendWidth);
        return distance;
    };
}

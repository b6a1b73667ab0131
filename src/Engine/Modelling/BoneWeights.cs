namespace Korvu.Engine.Modelling;

/// <summary>Determines which bones move a point: the bones of the closest shapes, with soft transitions.</summary>
/// <param name="softness">The width of the transition from one bone to the next.</param>
public sealed class BoneWeights(float softness, params (string Bone, Solid Shape)[] shapes)
{
    public const int BonesPerPoint = 2;

    /// <summary>All points follow one bone.</summary>
    public static BoneWeights ForBone(string bone) => new(1, (bone, _ => 0));

    /// <summary>The names of the bones. The indices from <see cref="FindStrongestBones"/> refer to this list.</summary>
    public IReadOnlyList<string> Bones { get; } = shapes.Select(item => item.Bone).Distinct().ToArray();

    readonly int[] boneIndices = FindBoneIndices(shapes);

    /// <summary>
    /// Fills the span with the bones that have the most influence on a point. Their weights add up to 1.
    /// </summary>
    public void FindStrongestBones(Vector3 point, Span<(int BoneIndex, float Weight)> strongest)
    {
        Span<float> distances = stackalloc float[shapes.Length];
        var nearest = float.MaxValue;
        for (var i = 0; i < shapes.Length; i++)
            nearest = MathF.Min(nearest, distances[i] = shapes[i].Shape(point));

        Span<float> weights = stackalloc float[Bones.Count];
        weights.Clear();
        for (var i = 0; i < shapes.Length; i++)
        {
            var closeness = MathF.Max(0, 1 - (distances[i] - nearest) / softness);
            weights[boneIndices[i]] = MathF.Max(weights[boneIndices[i]], closeness * closeness);
        }

        for (var slot = 0; slot < strongest.Length; slot++)
        {
            var best = 0;
            for (var bone = 1; bone < weights.Length; bone++)
                if (weights[bone] > weights[best])
                    best = bone;
            strongest[slot] = (best, weights[best]);
            weights[best] = 0;
        }
        // Subtracts the strongest weight that is left out, so that a bone enters the list with a weight near 0.
        // Otherwise, the surface would tear where the list changes.
        var nextStrongest = 0f;
        foreach (var weight in weights)
            nextStrongest = MathF.Max(nextStrongest, weight);
        var total = 0f;
        foreach (ref var entry in strongest)
            total += entry.Weight += 1e-4f - nextStrongest;
        foreach (ref var entry in strongest)
            entry.Weight /= total;
    }

    static int[] FindBoneIndices((string Bone, Solid)[] items)
    {
        var names = items.Select(item => item.Bone).Distinct().ToList();
        return items.Select(item => names.IndexOf(item.Bone)).ToArray();
    }
}

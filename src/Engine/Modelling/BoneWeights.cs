/*
 * Turns a point's distances from several shapes, each tied to a bone, into blended bone weights.
 * The nearest shape counts fully, and others fade to nothing as they approach transitionWidth
 * farther away. FindStrongestBones fills the caller's span, whose length decides how many bones
 * are kept.
 */
namespace Korvu.Engine.Modelling;

/// <summary>Determines how strongly each bone moves a point of a model.</summary>
public sealed class BoneWeights(float transitionWidth, params (string Bone, DistanceFunction GetDistance)[] shapes)
{
    public const int BonesPerPoint = 2;

    public static BoneWeights ForSingleBone(string bone) => new(1, (bone, GetDistance: _ => 0));

    public IReadOnlyList<string> Bones { get; } = shapes.Select(item => item.Bone).Distinct().ToArray();

    readonly int[] boneIndexByShape = FindBoneIndices(shapes);

    /// <param name="strongest">Receives the bones. Their weights add up to 1.</param>
    public void FindStrongestBones(Vector3 point, Span<(int BoneIndex, float Weight)> strongest)
    {
        Span<float> distances = stackalloc float[shapes.Length];
        var shortestDistance = float.MaxValue;
        for (var i = 0; i < shapes.Length; i++)
            shortestDistance = MathF.Min(shortestDistance, distances[i] = shapes[i].GetDistance(point));

        Span<float> weights = stackalloc float[Bones.Count];
        weights.Clear();
        for (var i = 0; i < shapes.Length; i++)
        {
            // With a transitionWidth of 0.2, a shape 0.1 farther away than the nearest has
            // closeness 0.5 and weight 0.25. A bone with several shapes takes its largest weight,
            // not the sum.
            var closeness = MathF.Max(0, 1 - (distances[i] - shortestDistance) / transitionWidth);
            weights[boneIndexByShape[i]] = MathF.Max(weights[boneIndexByShape[i]], closeness * closeness);
        }

        for (var slot = 0; slot < strongest.Length; slot++)
        {
            var strongestIndex = 0;
            for (var boneIndex = 1; boneIndex < weights.Length; boneIndex++)
                if (weights[boneIndex] > weights[strongestIndex])
                    strongestIndex = boneIndex;
            strongest[slot] = (strongestIndex, weights[strongestIndex]);
            // Lets the next slot find another bone and leaves only omitted weights for the loop
            // below. If there are fewer bones than slots, the spare slots get bone 0 with weight
            // 0.
            weights[strongestIndex] = 0;
        }
        var maxOmittedWeight = 0f;
        foreach (var weight in weights)
            maxOmittedWeight = MathF.Max(maxOmittedWeight, weight);
        // Keeps the total above zero when the kept weights equal the omitted one: three equally
        // close bones in two slots end up as 0.5 and 0.5.
        const float remainingWeight = 1e-4f;
        var totalWeight = 0f;
        // Subtracting maxOmittedWeight lets a bone fade out before another bone replaces it. Otherwise, the surface
        // would tear there.
        foreach (ref var entry in strongest)
            totalWeight += entry.Weight += remainingWeight - maxOmittedWeight;
        foreach (ref var entry in strongest)
            entry.Weight /= totalWeight;
    }

    /// <summary>
    /// Distinct keeps the order of first appearance here as in Bones, so the indices fit that list.
    /// </summary>
    static int[] FindBoneIndices((string Bone, DistanceFunction)[] shapes)
    {
        var boneNames = shapes.Select(item => item.Bone).Distinct().ToList();
        return shapes.Select(item => boneNames.IndexOf(item.Bone)).ToArray();
    }
}

namespace Korvu.Engine.Animation;

/// <summary>
/// Describes animations: layers of states, and the transitions between the states. Several animators can share one
/// controller.
/// </summary>
public sealed class AnimatorController
{
    readonly List<AnimatorLayer> layers = [];
    readonly Dictionary<string, int> parameterIndices = [];
    readonly Dictionary<string, int> boneIndices = [];

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    /// <summary>The clips of all layers.</summary>
    public IEnumerable<AnimationClip> Clips =>
        layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<AnimationClip>().Distinct();

    internal int ParameterCount => parameterIndices.Count;

    internal IReadOnlyCollection<string> BoneNames => boneIndices.Keys;

    /// <summary>
    /// Adds a layer on top of the others. An additive layer adds its movement to theirs. Any other layer replaces
    /// theirs, but only for the bones that its clips move.
    /// </summary>
    public AnimatorLayer AddLayer(string name, bool additive = false, float weight = 1)
    {
        var layer = new AnimatorLayer(this, name, additive, weight);
        layers.Add(layer);
        return layer;
    }

    /// <summary>Declares parameters that no transition uses, so that setting them logs no warning.</summary>
    public AnimatorController DeclareUnusedParameters(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            GetOrAddParameterIndex(name);
        return this;
    }

    internal int GetOrAddParameterIndex(string name)
    {
        parameterIndices.TryAdd(name, parameterIndices.Count);
        return parameterIndices[name];
    }

    internal bool TryFindParameter(string name, out int index) => parameterIndices.TryGetValue(name, out index);

    internal int GetOrAddBoneIndex(string name)
    {
        boneIndices.TryAdd(name, boneIndices.Count);
        return boneIndices[name];
    }
}

namespace Korvu.Engine.Animation;

/// <summary>The animation states and transitions that several animators can share.</summary>
public sealed class AnimatorController
{
    readonly List<AnimatorLayer> layers = [];
    readonly Dictionary<string, int> parameterIndexByName = [];
    readonly Dictionary<string, int> boneIndexByName = [];

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    public IEnumerable<AnimationClip> Clips =>
        layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<AnimationClip>().Distinct();

    internal int ParameterCount => parameterIndexByName.Count;

    internal IReadOnlyCollection<string> BoneNames => boneIndexByName.Keys;

    /// <summary>A layer that is not additive replaces the movement of earlier layers for the same bones.</summary>
    public AnimatorLayer AddLayer(string name, bool isAdditive = false, float weight = 1)
    {
        var layer = new AnimatorLayer(this, name, isAdditive, weight);
        layers.Add(layer);
        return layer;
    }

    /// <summary>Declares parameters even if no transition uses them, so that setting them logs no warning.</summary>
    public AnimatorController DeclareParameters(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            GetOrAddParameterIndex(name);
        return this;
    }

    internal int GetOrAddParameterIndex(string name)
    {
        parameterIndexByName.TryAdd(name, parameterIndexByName.Count);
        return parameterIndexByName[name];
    }

    internal bool TryGetParameterIndex(string name, out int index) => parameterIndexByName.TryGetValue(name, out index);

    internal int GetOrAddBoneIndex(string name)
    {
        boneIndexByName.TryAdd(name, boneIndexByName.Count);
        return boneIndexByName[name];
    }
}

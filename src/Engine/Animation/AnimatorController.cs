namespace Korvu.Engine.Animation;

/// <summary>
/// The plan that many animators follow: layers of states, and what leads from one to another. Later layers lie over
/// earlier ones.
/// </summary>
public sealed class AnimatorController
{
    readonly List<AnimatorLayer> layers = [];
    readonly Dictionary<string, int> parameters = [];
    readonly Dictionary<string, int> bones = [];

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    /// <summary>Every clip of every layer.</summary>
    public IEnumerable<Clip> Clips =>
        layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<Clip>().Distinct();

    internal int ParameterCount => parameters.Count;

    internal IReadOnlyCollection<string> Bones => bones.Keys;

    /// <summary>
    /// Adds a layer. An additive one adds its motion to what lies below; another takes over the bones that its clips
    /// move.
    /// </summary>
    public AnimatorLayer AddLayer(string name, bool additive = false, float weight = 1)
    {
        var layer = new AnimatorLayer(this, name, additive, weight);
        layers.Add(layer);
        return layer;
    }

    /// <summary>
    /// Makes a trigger, bool or int known that no transition asks for, so that setting it is no mistake.
    /// </summary>
    public AnimatorController Declare(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            Parameter(name);
        return this;
    }

    internal int Parameter(string name)
    {
        parameters.TryAdd(name, parameters.Count);
        return parameters[name];
    }

    internal bool TryFindParameter(string name, out int index) => parameters.TryGetValue(name, out index);

    internal int Bone(string name)
    {
        bones.TryAdd(name, bones.Count);
        return bones[name];
    }
}

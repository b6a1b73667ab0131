namespace Korvu.Engine.Animation;

/// <summary>
/// The states, transitions and layers that many animators can share. Later layers are played on top of earlier ones.
/// </summary>
public sealed class AnimatorController
{
    readonly List<AnimatorLayer> layers = [];
    readonly Dictionary<string, int> parameters = [];
    readonly Dictionary<string, int> bones = [];

    public IReadOnlyList<AnimatorLayer> Layers => layers;

    /// <summary>The clips of all layers.</summary>
    public IEnumerable<Clip> Clips =>
        layers.SelectMany(layer => layer.States).Select(state => state.Clip).OfType<Clip>().Distinct();

    internal int ParameterCount => parameters.Count;

    internal IReadOnlyCollection<string> Bones => bones.Keys;

    /// <summary>
    /// Adds a layer. An additive layer adds its movement to the layers below. Other layers replace the movement of all
    /// bones in their clips.
    /// </summary>
    public AnimatorLayer AddLayer(string name, bool additive = false, float weight = 1)
    {
        var layer = new AnimatorLayer(this, name, additive, weight);
        layers.Add(layer);
        return layer;
    }

    /// <summary>Declares parameters that no transition uses, so that setting them logs no warning.</summary>
    public AnimatorController DeclareParameters(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            IndexOfParameter(name);
        return this;
    }

    internal int IndexOfParameter(string name)
    {
        parameters.TryAdd(name, parameters.Count);
        return parameters[name];
    }

    internal bool TryFindParameter(string name, out int index) => parameters.TryGetValue(name, out index);

    internal int IndexOfBone(string name)
    {
        bones.TryAdd(name, bones.Count);
        return bones[name];
    }
}

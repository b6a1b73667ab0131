namespace Korvu.Engine.Audio;

/// <summary>
/// Adds up everything that sounds, group by group. The sound device asks it for samples from a thread of its own;
/// a test or a tool may ask just as well.
/// </summary>
public sealed class Mixer
{
    /// <summary>Samples a side that are mixed in one go.</summary>
    internal const int Block = 256;

    readonly Lock gate = new();
    readonly List<MixerGroup> groups = [];
    readonly List<Voice> voices = [];
    readonly Dictionary<string, Action<float>> parameters = [];
    readonly Limiter limiter = new();
    readonly float[] scratch = new float[Block * 2], mixed = new float[Block * 2];
    int taken = Block * 2;

    public Mixer() => Output = AddGroup("Output", null);

    /// <summary>Where all groups end.</summary>
    public MixerGroup Output { get; }

    public IReadOnlyList<MixerGroup> Groups => groups;

    /// <summary>The names of the values that can be turned from outside.</summary>
    public IReadOnlyCollection<string> Parameters => parameters.Keys;

    public MixerGroup AddGroup(string name, MixerGroup? parent)
    {
        var group = new MixerGroup(this, name, parent);
        lock (gate)
            groups.Add(group);
        return group;
    }

    /// <summary>Gives a value of an effect a name.</summary>
    public void Expose(string parameter, Action<float> set) => parameters[parameter] = set;

    /// <summary>Turns a named value; false where there is none.</summary>
    public bool SetFloat(string parameter, float value)
    {
        if (!parameters.TryGetValue(parameter, out var set))
            return false;
        set(value);
        return true;
    }

    /// <summary>Fills the span with what sounds next, left and right in turn.</summary>
    public void Render(Span<float> samples)
    {
        while (samples.Length > 0)
        {
            if (taken == mixed.Length)
            {
                lock (gate)
                    MixBlock();
                taken = 0;
            }
            var count = Math.Min(samples.Length, mixed.Length - taken);
            mixed.AsSpan(taken, count).CopyTo(samples);
            taken += count;
            samples = samples[count..];
        }
    }

    internal void Start(Voice voice) => Do(() => voices.Add(voice));

    /// <summary>Changes something while no samples are taken.</summary>
    internal void Do(Action change)
    {
        lock (gate)
            change();
    }

    /// <summary>Does something to each voice that has not ended.</summary>
    internal void ForEach(Action<Voice> change)
    {
        lock (gate)
            voices.ForEach(change);
    }

    internal bool Any(Predicate<Voice> match)
    {
        lock (gate)
            return voices.Exists(match);
    }

    void MixBlock()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (!GoesOn(voices[i]))
                voices.RemoveAt(i);
        Array.Clear(mixed);
        // A group is always younger than the one it leads to.
        for (var i = groups.Count - 1; i >= 0; i--)
            groups[i].Send(groups[i].Parent is { } parent ? parent.Input : mixed);
        limiter.Apply(mixed);
    }

    /// <summary>
    /// Mixes a voice. A damaged file costs one sound; an error that left this thread would end the game.
    /// </summary>
    bool GoesOn(Voice voice)
    {
        try
        {
            return voice.Mix(scratch, voice.Group.Input);
        }
        catch (Exception error)
        {
            Log.Unhandled(error);
            return false;
        }
    }
}

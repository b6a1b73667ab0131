namespace Korvu.Engine.Audio;

/// <summary>
/// Mixes all sounds, group by group. The audio device reads the result on its own thread. Tests and tools can read it
/// too.
/// </summary>
public sealed class Mixer
{
    /// <summary>The number of samples per channel that are mixed at once.</summary>
    internal const int BlockSize = 256;

    readonly Lock mixLock = new();
    readonly List<MixerGroup> groups = [];
    readonly List<Voice> voices = [];
    readonly Dictionary<string, Action<float>> parameters = [];
    readonly Limiter limiter = new();
    readonly float[] scratch = new float[BlockSize * 2], mixed = new float[BlockSize * 2];
    int readCount = BlockSize * 2;

    public Mixer() => Output = AddGroup("Output", null);

    /// <summary>The group that all other groups lead to.</summary>
    public MixerGroup Output { get; }

    public IReadOnlyList<MixerGroup> Groups => groups;

    /// <summary>The names of all values that can be changed with <see cref="SetFloat"/>.</summary>
    public IReadOnlyCollection<string> Parameters => parameters.Keys;

    public MixerGroup AddGroup(string name, MixerGroup? parent)
    {
        var group = new MixerGroup(this, name, parent);
        lock (mixLock)
            groups.Add(group);
        return group;
    }

    /// <summary>Registers a name for a value of an effect.</summary>
    public void Expose(string parameter, Action<float> set) => parameters[parameter] = set;

    /// <summary>Sets a named value. Returns false if the name is unknown.</summary>
    public bool SetFloat(string parameter, float value)
    {
        if (!parameters.TryGetValue(parameter, out var set))
            return false;
        set(value);
        return true;
    }

    /// <summary>Writes the next samples, with left and right alternating.</summary>
    public void Render(Span<float> samples)
    {
        while (samples.Length > 0)
        {
            if (readCount == mixed.Length)
            {
                lock (mixLock)
                    MixBlock();
                readCount = 0;
            }
            var count = Math.Min(samples.Length, mixed.Length - readCount);
            mixed.AsSpan(readCount, count).CopyTo(samples);
            readCount += count;
            samples = samples[count..];
        }
    }

    internal void Start(Voice voice) => RunPaused(() => voices.Add(voice));

    /// <summary>Runs an action while the mixer is paused.</summary>
    internal void RunPaused(Action change)
    {
        lock (mixLock)
            change();
    }

    /// <summary>Runs an action for each active voice.</summary>
    internal void ForEach(Action<Voice> change)
    {
        lock (mixLock)
            voices.ForEach(change);
    }

    internal bool Any(Predicate<Voice> match)
    {
        lock (mixLock)
            return voices.Exists(match);
    }

    void MixBlock()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (!MixVoice(voices[i]))
                voices.RemoveAt(i);
        Array.Clear(mixed);
        // Groups are always created after the group that they lead to, so the reverse order is correct.
        for (var i = groups.Count - 1; i >= 0; i--)
            groups[i].SendTo(groups[i].Parent is { } parent ? parent.Input : mixed);
        limiter.Apply(mixed);
    }

    /// <summary>
    /// Mixes a voice and returns whether it continues. If a file is damaged, only its voice ends: an unhandled
    /// exception on this thread would end the game.
    /// </summary>
    bool MixVoice(Voice voice)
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

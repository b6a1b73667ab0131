namespace Korvu.Engine.Audio;

/// <summary>Mixes all sounds, group by group. The audio device reads the result on its own thread.</summary>
public sealed class Mixer
{
    /// <summary>The number of samples per channel that are mixed at once.</summary>
    internal const int BlockSize = 256;

    readonly Lock mixLock = new();
    readonly List<MixerGroup> groups = [];
    readonly List<Voice> voices = [];
    readonly Dictionary<string, Action<float>> parameters = [];
    readonly Limiter limiter = new();
    readonly float[] voiceBlock = new float[BlockSize * 2], mixedBlock = new float[BlockSize * 2];
    int readCount = BlockSize * 2;

    public Mixer() => Output = AddGroup("Output", null);

    /// <summary>The outermost group, which contains all others.</summary>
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

    /// <summary>Lets <see cref="SetFloat"/> change a value by this name, for example the volume of an echo.</summary>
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
            if (readCount == mixedBlock.Length)
            {
                lock (mixLock)
                    MixBlock();
                readCount = 0;
            }
            var count = Math.Min(samples.Length, mixedBlock.Length - readCount);
            mixedBlock.AsSpan(readCount, count).CopyTo(samples);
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
        Array.Clear(mixedBlock);
        // Parents are always created before their children, so the reverse order mixes the children first.
        for (var i = groups.Count - 1; i >= 0; i--)
            groups[i].SendTo(groups[i].Parent is { } parent ? parent.Input : mixedBlock);
        limiter.Apply(mixedBlock);
    }

    /// <summary>
    /// Mixes a voice and returns whether it continues. An error, for example in a damaged file, ends only this voice,
    /// not the game.
    /// </summary>
    bool MixVoice(Voice voice)
    {
        try
        {
            return voice.Mix(voiceBlock, voice.Group.Input);
        }
        catch (Exception error)
        {
            Log.UnhandledError(error);
            return false;
        }
    }
}
